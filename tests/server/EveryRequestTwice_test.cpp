// Requests other than "GET", each sent twice, as by a phone that has missed the first answer.
#include "engine/platform/FileReplace.h"
#include "engine/platform/Signature.h"
#include "server/ServerFixture.h"

#include <map>
#include <pugixml.hpp>
#include <set>

namespace
{
// Sends the catalogue's requests other than "GET" twice under the same number and compares the
// stored files before, between and after. The routes come from the catalogue, while the bodies are
// written out in the test. MakeRich() prepares accounts for which the requests can succeed. The
// test is one long story whose order matters, since later requests use the ids, buildings, battles
// and members that earlier ones have made. At the end, the names that were sent are compared with
// the catalogue, so a new request can't be forgotten.
class EveryRequestTwiceTest : public ServerFixture
{
protected:
    struct Route
    {
        std::string m_method, m_path;
    };

    EveryRequestTwiceTest()
    {
        pugi::xml_document catalogue;
        catalogue.load_file("assets/texts/Request Setting.xml");
        // The element's name becomes the request's key, and its text is JSON with the method and
        // the path.
        for (const pugi::xml_node& request : catalogue.document_element().children())
            if (const Value route = ReadJson(request.text().get()).m_value; route["method"].AsText() != "GET")
                m_routes[request.name()] = {route["method"].AsText(), route["path"].AsText()};
        MakeRich();
    }

    /// Makes Bert, and Anna with all that the requests need. Stops the time, so that only requests change anything.
    void MakeRich()
    {
        const std::string token = NewPlayer().Create("Anna")["token"].AsText();
        ChangeAccount(
            [](Value& p_account)
            {
                p_account.Set("money", Value::Of({{"Freemium1", 90'000}, {"Freemium2", 90'000}, {"Freemium3", 90'000}, {"Premium", 5000}}));
                p_account.Set("mission", Value::Of({{"number", 0}, {"points", 10}, {"started_at", 1}, {"next_at", 1}}));
                // The changes below are made through copies of the account's values and rely on
                // these sharing their content with it. Where a body has to be independent, Copy()
                // is used.
                Value unlocked = p_account["user"]["unlocked"];
                // Guards, the second mine and the second storage are unlocked because the test
                // buys them later.
                unlocked["units"].AsList()->emplace_back("unit.guard.name");
                for (const char* const building : {"mine.freemium2", "storage.freemium2"})
                    unlocked["buildings"].AsList()->emplace_back(building);
                Value(p_account["user"]).Set("master_lock_level", 20);
            });
        m_server->Clock().Set(m_server->Clock().Now());
        // Anna goes on as a new player object with her old token, so she needs no second login
        // after her account was changed.
        m_anna.emplace(m_server->Address());
        m_anna->m_token = token;
        m_bert.emplace(m_server->Address());
        m_bertId = m_bert->Create("Bert")["id"];
    }

    // A missing file counts as empty, so the comparison also works before anything has been
    // written.
    std::string Stored() const { return ReadFile(m_folder / "accounts.json").value_or("") + ReadFile(m_folder / "chat.json").value_or(""); }

    /// Sends a request twice: it must succeed, and do nothing the second time. Returns the answer's "success".
    Value Twice(Player& p_player, const std::string& p_name, const Value& p_body = Value::NewDictionary())
    {
        // Requests that store nothing.
        static const std::set<std::string> kSilent = {"link_device_check_link_code", "push_device_add", "push_device_remove",
                                                      "push_device_badge"};
        const std::string before = Stored();
        const Route& route = m_routes.at(p_name);
        // Each sending gets its own copy of the body, so the second is the same whatever happened
        // to the first.
        const auto send = [&] { return p_player.Send(route.m_method, route.m_path, p_body.Copy()); };
        // The same number in both sendings marks the second as a repetition. It is the request's
        // name, so a player can send each name only once through this method.
        p_player.m_number = p_name;
        const Value answer = send();
        const std::string after = Stored();
        EXPECT_TRUE(answer.Has("success")) << p_name << ": " << WriteJson(answer);
        // Works both ways: a request outside kSilent must change the files, and one inside it must
        // not.
        EXPECT_EQ(after == before, kSilent.contains(p_name)) << p_name;
        // A repeated start of a battle, for instance, must return the first game_id and not a new
        // one.
        EXPECT_EQ(WriteJson(send()), WriteJson(answer)) << p_name;
        // Compared inside EXPECT_TRUE, so that a failure doesn't print both files in full.
        EXPECT_TRUE(Stored() == after) << p_name << " was done twice";
        p_player.m_number.clear();
        m_sent.insert(p_name);
        return answer["success"];
    }

    /// Upgrades a building or a unit, and finishes that with crystals.
    void Build(const std::string& p_kind, const Value& p_which, int p_level)
    {
        // A copy, because the caller uses the same value again, as with the gold mine that is
        // upgraded and later harvested.
        Value next = p_which.Copy();
        next.Set("level", p_level);
        // The clock stands still, so the upgrade would never end by itself. Accelerating needs it
        // to be running, hence this order.
        Twice(*m_anna, p_kind + "_upgrade", next);
        Twice(*m_anna, p_kind + "_accelerate", next);
    }
    void Fight(const std::string& p_kind, const char* p_key, const Value& p_target)
    {
        // The kind completes the request's name in the catalogue, and the game_id from the start
        // is what the result refers to.
        const Value begun = Twice(*m_anna, p_kind + "_start_battle", Value::Of({{p_key, p_target}}));
        const Value losses = Value::List{Value::Of({{"unit_name_key", "unit.peasant.name"}, {"quantity", 1}})};
        Twice(*m_anna, p_kind + "_battle_result",
              Value::Of({{"game_id", begun["game_id"]}, {"control_points_secured", 3}, {"casualties", losses}}));
    }

    std::map<std::string, Route> m_routes;
    std::set<std::string> m_sent;
    // Optional, because both players are created only after Anna's account has been changed.
    std::optional<Player> m_anna, m_bert;
    Value m_bertId;
};
} // namespace

TEST_F(EveryRequestTwiceTest, DoesNothingTheSecondTime)
{
    const auto authData = [](const char* p_code) { return Value::Of({{"auth_data", Value::Of({{"auth_code", p_code}})}}); };

    // --- Accounts ---
    Player carl = NewPlayer();
    // The password for the login below comes from this reply.
    const Value made = Twice(carl, "user_create", Value::Of({{"nick", "Carl"}}));
    const Value credentials = Value::Of({{"id", made["id"]}, {"password", made["password"]}});
    // From here on, Carl's requests use the session of his login.
    carl.m_token = Twice(carl, "login", Value::Of({{"auth_type", "credentials"}, {"auth_data", credentials}}))["token"].AsText();
    Twice(*m_anna, "user_update", Value::Of({{"nick", "Annabel"}}));
    // Connected first, because the link code is then asked for with the same "phone:1".
    Twice(*m_anna, "third_party_authentication_connect", authData("phone:1"));
    const Value code = Value::Of({{"link_code", Twice(*m_anna, "link_device_link_code", authData("phone:1"))["link_code"]}});
    Twice(carl, "link_device_check_link_code", code);
    Twice(carl, "link_device_link", code);
    Twice(*m_anna, "tutorial_update", Value::Of({{"step", "first_fight"}}));
    for (const char* const request : {"push_device_add", "push_device_remove", "push_device_badge"})
        Twice(*m_anna, request);

    // --- The camp ---
    const Value gold = Value::Of({{"resource_type", "Freemium1"}, {"index", 0}}),
                wood = Value::Of({{"resource_type", "Freemium2"}, {"index", 0}});
    Twice(*m_anna, "mines_buy", wood);
    Twice(*m_anna, "storages_buy", wood);
    Twice(*m_anna, "camps_buy", Value::Of({{"name_key", "camp.guard.name"}}));
    Build("mines", gold, 2);
    Build("storages", gold, 2);
    Build("camps", Value::Of({{"name_key", "camp.peasant.name"}}), 3);
    Twice(*m_anna, "heroes_buy", Value::Of({{"name_key", "unit.fireadept.name"}}));
    Build("heroes", Value::Of({{"hero_name_key", "unit.dwarf.name"}, {"evolution_name_key", "leadership_peasant_3"}}), 0);
    Build("troops", Value::Of({{"troop_name_key", "unit.peasant.name"}, {"evolution_name_key", "strength_2"}}), 0);
    Twice(*m_anna, "features_buy", Value::Of({{"name_key", "second_training_unit"}}));
    const std::string order = R"({"orderId":"1","productId":"crystals_1"})";
    // The signature covers the exact text of the order, so the same string has to be sent as
    // signed_data.
    const std::string signature = Signature::Make(order, TestStoreKeys::Get().m_private);
    Twice(*m_anna, "shop_buy", Value::Of({{"customer_data", Value::Of({{"signature", signature}, {"signed_data", order}})}}));

    // --- Armies ---
    Value plan = Value::Of({{"outpost_name_key", "MapFord"}, {"index", 0}, {"squads", Value::NewList()}});
    Twice(*m_anna, "army_update", plan);
    // The new plan's id is needed to update and delete it, so it is added to the body that these
    // share.
    plan.Set("id", Twice(*m_anna, "user_zerkavons_new", plan)["battle_plan_id"]);
    plan.Set("modifiers", Value::NewDictionary());
    Twice(*m_anna, "user_zerkavons_update", plan);
    Twice(*m_anna, "user_zerkavons_delete", plan);

    // --- Battles ---
    const Value map = m_anna->Send("GET", "world-map/get")["success"]["world_map"];
    Fight("campaign", "stage_index", 2);
    Fight("raid_pve", "stage_name_key", map["pve_locations"][0]["stage_name_key"]);
    Fight("raid_pvp", "battle_plan_id", map["pvp_locations"][0]["battle_plan_id"]);
    Fight("conquest_pve", "outpost_name_key", "MapFord");
    Fight("conquest_pvp", "outpost_name_key", "MapQuarry");
    Fight("challenge", "battle_plan_id", m_bert->Send("GET", "user-zerkavons/get")["success"]["battle_plans"][0]["id"]);
    // Each of the six battles above has cost one peasant.
    const Value lost = Value::Of({{"unit_name_key", "unit.peasant.name"}, {"quantity", 6}});
    Twice(*m_anna, "army_refill", Value::Of({{"units", Value::List{lost}}, {"refill_duration", "100000"}, {"refill_price", "1"}}));
    Twice(*m_anna, "mission_rewards", Value::Of({{"reward_id", 2}}));
    // The clock has stood still since the start. Without this hour, the mines would have nothing
    // to harvest.
    m_server->Clock().Set(m_server->Clock().Now() + 3600);
    Twice(*m_anna, "world_map_refresh");
    Twice(*m_anna, "mines_harvest", gold);
    // MapFord belongs to Anna since she won the conquest_pve battle above.
    Twice(*m_anna, "mines_league_harvest", Value::Of({{"outpost_name_key", "MapFord"}}));

    // --- Guilds ---
    const Value bert = Value::Of({{"user_id", m_bertId}}), guild = Twice(*m_anna, "team_create", Value::Of({{"name", "The Two"}}))["team"];
    Twice(*m_anna, "team_edit", Value::Of({{"message", "Hello"}}));
    const auto asRank = [&](const char* p_rank) { return Value::Of({{"user_id", m_bertId}, {"rank", p_rank}}); };
    const Value join = Value::Of({{"team_id", guild["id"]}});
    // Bert asks twice to join, so that there is one request to decline and one to accept.
    Twice(*m_bert, "team_join", join);
    Twice(*m_anna, "team_decline", bert);
    // Sent without Twice(): under the number "team_join" again, it would pass for a repetition of
    // the first.
    m_bert->Send("POST", "team/join", join);
    Twice(*m_anna, "team_accept", bert);
    // The promotion has to come first, as it gives Bert a rank from which he can be demoted.
    Twice(*m_anna, "team_promote", asRank("lieutenant"));
    Twice(*m_anna, "team_demote", asRank("knight"));
    Twice(*m_anna, "team_kick", bert);
    // Anna leaves last, because the requests above need her as the guild's leader.
    Twice(*m_anna, "team_quit");

    m_routes.erase("forgot_password"); // the server doesn't support it: only RequestTest sends it
    // Fails for each request in the catalogue that the test doesn't send, and names it.
    for (const auto& [name, route] : m_routes)
        EXPECT_TRUE(m_sent.contains(name)) << name << " is new: it belongs here, with a body that succeeds";
}
