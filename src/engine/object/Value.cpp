/*
 * Implements a value of changing kind and the ordered dictionary it can hold. Copies of a Value
 * share their list or dictionary, so a change through one shows in the others; Copy() makes
 * separate containers. Reading a value as the wrong kind gives a fallback or an empty constant.
 * Releasing, copying and comparing nested containers work through a list of open items instead of
 * recursion, so deep nesting doesn't use up the stack.
 */
#include "engine/object/Value.h"

#include "engine/object/Json.h"

#include <algorithm>
#include <cassert>
#include <cmath>
#include <fmt/format.h>
#include <limits>
#include <set>

namespace
{
/// Smaller dictionaries are searched member by member, which is quicker than hashing.
constexpr std::size_t kIndexedFrom = 12;

const Value kNone;
const std::string kNoText;
const Value::List kNoItems;
const Dictionary kNoMembers;

// p_number must not be NaN: it passes both tests, and converting it is undefined. Fractions are
// cut towards zero, so 2.9 gives 2 and -2.9 gives -2.
template <class To>
To ClampedInteger(double p_number)
{
    // The upper limit itself is not exact as a double, hence >=.
    if (p_number >= static_cast<double>(std::numeric_limits<To>::max()))
        return std::numeric_limits<To>::max();
    if (p_number <= static_cast<double>(std::numeric_limits<To>::min()))
        return std::numeric_limits<To>::min();
    return static_cast<To>(p_number);
}
} // namespace

// p_object must not be null, as its IsLinkedByValues() decides which member receives the pointer.
Value::HeldObject::HeldObject(std::shared_ptr<Object> p_object) : _object(p_object.get())
{
    if (_object->IsLinkedByValues())
        _life = p_object;
    else
        _owner = std::move(p_object);
}

Value::Value(const Value& p_other) = default;

// A plain move would leave a container kind with a null pointer in p_other; exchange leaves it
// empty.
Value::Value(Value&& p_other) noexcept : _data(std::exchange(p_other._data, {})) {}

Value& Value::operator=(const Value& p_other)
{
    // Copies first, so p_other may be this value or lie inside its old content.
    return *this = Value(p_other);
}

Value::~Value()
{
    // Relies on the order of Kind: from List on, there are only lists and dictionaries.
    if (static_cast<Kind>(_data.index()) >= Kind::List)
        ReleaseContainer();
}

Value::Value(std::shared_ptr<List> p_list)
{
    // Null leaves the value empty. So a list or dictionary kind has a real container behind it,
    // which Items() and Members() rely on.
    if (p_list)
        _data = std::move(p_list);
}

Value::Value(std::shared_ptr<Dictionary> p_dictionary)
{
    if (p_dictionary)
        _data = std::move(p_dictionary);
}

Value& Value::operator=(Value&& p_other) noexcept
{
    // The old content is freed last: it may contain p_other.
    Value old;
    // The inner exchange empties p_other before this value is touched, so moving a value onto
    // itself keeps its content.
    old._data = std::exchange(_data, std::exchange(p_other._data, {}));
    return *this;
}

// Frees a container when this is its last holder. The outermost call sets pending; values
// destroyed while it runs add their own containers to that list, and the loop frees them one by
// one. For a list in a list in a list, open holds the middle one, then the inner one, and the
// stack gets no deeper.
void Value::ReleaseContainer()
{
    thread_local std::vector<Value>* pending = nullptr;
    const auto* list = std::get_if<std::shared_ptr<List>>(&_data);
    const auto* dictionary = std::get_if<std::shared_ptr<Dictionary>>(&_data);
    if ((list ? list->use_count() : dictionary->use_count()) != 1)
        return;
    if (pending)
    {
        pending->push_back(std::move(*this));
        return;
    }
    std::vector<Value> open;
    pending = &open;
    _data = {};
    while (!open.empty())
    {
        // Taken out before pop_back, since the destructor would otherwise put the value back on
        // the list. The container itself is freed when next goes out of scope.
        const auto next = std::exchange(open.back()._data, {});
        open.pop_back();
    }
    pending = nullptr;
}

Value Value::NewDictionary()
{
    return Value(std::make_shared<Dictionary>());
}

Value Value::Of(std::initializer_list<std::pair<std::string_view, Value>> p_members)
{
    auto dictionary = std::make_shared<Dictionary>();
    for (const auto& [key, value] : p_members)
        dictionary->Set(key, value);
    return Value(std::move(dictionary));
}

bool Value::AsBool(bool p_fallback) const
{
    const bool* value = TryGet<bool>();
    return value ? *value : p_fallback;
}

std::int32_t Value::AsInt(std::int32_t p_fallback) const
{
    if (const auto* value = TryGet<std::int32_t>())
        return *value;
    const std::int64_t number = AsLong(p_fallback);
    return static_cast<std::int32_t>(
        std::clamp<std::int64_t>(number, std::numeric_limits<std::int32_t>::min(), std::numeric_limits<std::int32_t>::max()));
}

std::int64_t Value::AsLong(std::int64_t p_fallback) const
{
    if (const auto* value = TryGet<std::int32_t>())
        return *value;
    if (const auto* value = TryGet<std::int64_t>())
        return *value;
    // NaN marks both a value that isn't a number and a real NaN; either gives the fallback. Whole
    // numbers were handled above because a double can't hold every 64-bit integer.
    const double number = AsDouble(std::numeric_limits<double>::quiet_NaN());
    return std::isnan(number) ? p_fallback : ClampedInteger<std::int64_t>(number);
}

float Value::AsFloat(float p_fallback) const
{
    if (const auto* value = TryGet<float>())
        return *value;
    const double number = AsDouble(p_fallback);
    constexpr double kMost = std::numeric_limits<float>::max();
    // Finite numbers too large for a float stop at its limit, as 1e300 does; infinity and NaN pass
    // through.
    return static_cast<float>(std::isfinite(number) ? std::clamp(number, -kMost, kMost) : number);
}

double Value::AsDouble(double p_fallback) const
{
    switch (GetKind())
    {
    case Kind::Int:
        return std::get<std::int32_t>(_data);
    case Kind::Long:
        return static_cast<double>(std::get<std::int64_t>(_data));
    case Kind::Float:
        return std::get<float>(_data);
    case Kind::Double:
        return std::get<double>(_data);
    default:
        return p_fallback;
    }
}

const std::string& Value::AsText() const&
{
    const auto* text = TryGet<std::string>();
    return text ? *text : kNoText;
}

const Value& Value::operator[](std::size_t p_index) const&
{
    const List& items = Items();
    // A missing item reads as empty, so value[3]["name"] needs no checks on the way.
    return p_index < items.size() ? items[p_index] : kNone;
}

const Value& Value::operator[](std::string_view p_key) const&
{
    const Value* member = Members().Find(p_key);
    return member ? *member : kNone;
}

bool Value::Has(std::string_view p_key) const
{
    return Members().Has(p_key);
}

std::size_t Value::Size() const
{
    return IsDictionary() ? Members().Size() : Items().size();
}

std::shared_ptr<Value::List> Value::AsList() const
{
    const auto* list = TryGet<std::shared_ptr<List>>();
    // Changes to the returned list reach this value only if it holds a list; otherwise the list is
    // new and unattached.
    return list ? *list : std::make_shared<List>();
}

std::shared_ptr<Dictionary> Value::AsDictionary() const
{
    const auto* dictionary = TryGet<std::shared_ptr<Dictionary>>();
    return dictionary ? *dictionary : std::make_shared<Dictionary>();
}

const Value::List& Value::Items() const&
{
    const auto* list = TryGet<std::shared_ptr<List>>();
    return list ? **list : kNoItems;
}

const Dictionary& Value::Members() const&
{
    const auto* dictionary = TryGet<std::shared_ptr<Dictionary>>();
    return dictionary ? **dictionary : kNoMembers;
}

Dictionary Value::Members() &&
{
    // Returns a copy, because this temporary value may be the dictionary's last holder.
    return std::as_const(*this).Members();
}

void Value::Set(std::string_view p_key, Value p_value)
{
    assert(IsDictionary());
    std::get<std::shared_ptr<Dictionary>>(_data)->Set(p_key, std::move(p_value));
}

void Value::Add(Value p_value)
{
    assert(IsList());
    std::get<std::shared_ptr<List>>(_data)->push_back(std::move(p_value));
}

Value Value::Copy() const
{
    Value root = *this;
    // Values that may still refer to an original container. Their addresses stay valid, because copied containers don't grow.
    std::vector<Value*> open{&root};
    std::unordered_map<const void*, Value> copies;
    while (!open.empty())
    {
        Value& value = *open.back();
        open.pop_back();
        if (value.IsList())
        {
            const auto original = value.AsList();
            // Each original is copied once. A dictionary that stands twice in a list is again one
            // shared dictionary in the copy, and a container that contains itself doesn't loop.
            Value& copy = copies[original.get()];
            if (copy.IsNone())
            {
                copy = Value(*original);
                for (Value& item : *copy.AsList())
                    open.push_back(&item);
            }
            value = copy;
        }
        else if (value.IsDictionary())
        {
            const auto original = value.AsDictionary();
            Value& copy = copies[original.get()];
            if (copy.IsNone())
            {
                copy = Value(std::make_shared<Dictionary>(*original));
                for (auto& [key, member] : copy.AsDictionary()->_members)
                    open.push_back(&member);
            }
            value = copy;
        }
    }
    return root;
}

std::string Value::ToText() const
{
    switch (GetKind())
    {
    case Kind::None:
        return {};
    case Kind::Text:
        return AsText();
    case Kind::Float:
        // Formatted as a float, 0.1f gives 0.1; as a double it would show its rounding error.
        return fmt::format("{}", std::get<float>(_data));
    case Kind::Double:
        return fmt::format("{}", std::get<double>(_data));
    case Kind::Enum:
    {
        const auto& value = std::get<EnumValue>(_data);
        return value.m_name.empty() ? fmt::format("{}", value.m_number) : std::string(value.m_name);
    }
    case Kind::Color:
        return std::get<Color>(_data).ToText();
    default:
        return WriteJson(*this);
    }
}

bool operator==(const Value& p_left, const Value& p_right)
{
    // Compares nested containers from a list, not by recursion. Without `met`, a container that contains itself would never end this.
    std::vector<std::pair<const Value*, const Value*>> open{{&p_left, &p_right}};
    std::set<std::pair<const void*, const void*>> met;
    while (!open.empty())
    {
        const auto [left, right] = open.back();
        open.pop_back();
        // Kinds aren't converted, so int 1 and double 1 differ. Equal sizes let the loops below
        // walk both sides together.
        if (left->GetKind() != right->GetKind() || left->Size() != right->Size())
            return false;
        if (left->IsList())
        {
            const Value::List& leftItems = left->Items();
            const Value::List& rightItems = right->Items();
            if (&leftItems != &rightItems && met.emplace(&leftItems, &rightItems).second)
                for (std::size_t i = 0; i < leftItems.size(); ++i)
                    open.emplace_back(&leftItems[i], &rightItems[i]);
        }
        else if (left->IsDictionary())
        {
            const Dictionary& leftMembers = left->Members();
            const Dictionary& rightMembers = right->Members();
            if (&leftMembers == &rightMembers || !met.emplace(&leftMembers, &rightMembers).second)
                continue;
            // Members are compared in order: the same members in another order are not equal.
            for (auto l = leftMembers.begin(), r = rightMembers.begin(); l != leftMembers.end(); ++l, ++r)
            {
                if (l->first != r->first)
                    return false;
                open.emplace_back(&l->second, &r->second);
            }
        }
        else if (left->GetKind() != Value::Kind::None && left->_data != right->_data)
            return false;
    }
    return true;
}

Dictionary::Dictionary(std::initializer_list<Member> p_members)
{
    for (const auto& [key, value] : p_members)
        Set(key, value);
}

const Value* Dictionary::Find(std::string_view p_key) const
{
    if (_members.size() < kIndexedFrom)
    {
        for (const auto& [key, value] : _members)
            if (key == p_key)
                return &value;
        return nullptr;
    }
    const std::hash<std::string_view> hash;
    // An empty index means not built yet. It is filled at the first search of a dictionary with 12
    // or more members.
    if (_index.empty())
        for (std::size_t i = 0; i < _members.size(); ++i)
            _index.emplace(hash(_members[i].first), i);
    const auto [first, last] = _index.equal_range(hash(p_key));
    for (auto entry = first; entry != last; ++entry)
        if (_members[entry->second].first == p_key)
            return &_members[entry->second].second;
    return nullptr;
}

Value* Dictionary::Find(std::string_view p_key)
{
    return const_cast<Value*>(std::as_const(*this).Find(p_key));
}

Value& Dictionary::operator[](std::string_view p_key)
{
    if (Value* member = Find(p_key))
        return *member;
    // A built index has to learn of the new member. An empty one stays empty, or Find would take
    // one entry for the whole index.
    if (!_index.empty())
        _index.emplace(std::hash<std::string_view>()(p_key), _members.size());
    return _members.emplace_back(p_key, Value()).second;
}

bool Dictionary::Remove(std::string_view p_key)
{
    const auto member = std::find_if(_members.begin(), _members.end(), [&](const Member& p_each) { return p_each.first == p_key; });
    if (member == _members.end())
        return false;
    _members.erase(member);
    // Later members have moved up one position, so the stored positions no longer fit; Find builds
    // the index again.
    _index.clear();
    return true;
}

void Dictionary::Clear()
{
    _members.clear();
    _index.clear();
}
