/*
 * Uses reflection to find serialisable fields that hold null, a destroyed engine object, or a list
 * with such an element. The two Internal methods choose the fields, one by scanning a type and the
 * other by name, and both keep only those that IsEngineSerialized accepts. Each remaining field
 * goes to CheckNullField, which builds an exception without throwing it. The queries are lazy, so
 * checking stops at the first problem, and a null result means that none was found.
 */
using System.Reflection;
using Quorvell.Attributes;

namespace Quorvell.Utility;

/// <summary>
/// Finds unassigned fields. Currently unused: the public Validate and Check methods are empty, and only tests call the
/// real checks, whose names end with Internal.
/// </summary>
public static class ComponentExtensions
{
    const BindingFlags InstanceFieldFlags = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    const string Advice = ". Please assign it. Alternatively add a IgnoreValidation Attribute.\nVariable Hierarchy:\n";

    public static void ValidateSerializableVariables<T>(
        this T _object, bool _onlyCheckInputType = false, bool _allowIgnoreValidation = true,
        bool _checkDerivedClassses = true,
        bool _searchInObjects = false, bool _selectOnError = false, bool _openOnError = false,
        params string[] _excludedMembers)
    { }

    public static void ValidateSerializableVariablesGetException<T>(
        this T _object, ref Exception? _exception, bool _onlyCheckInputType = false, bool _allowIgnoreValidation = true,
        bool _checkDerivedClassses = true, bool _searchInObjects = false, bool _selectOnError = false,
        bool _openOnError = false,
        params string[] _excludedMembers)
    { }

    public static void CheckVariables<T>(this T _object, ref Exception? _exception, bool _openOnError,
        params string[] _memberNames)
    { }

    /// <summary>
    /// A private field qualifies only with SerializeField, and NonSerialized rules out even a
    /// public one.
    /// </summary>
    public static bool IsEngineSerialized(this FieldInfo _field) =>
        !_field.IsDefined(typeof(NonSerializedAttribute))
        && (_field.IsPublic || _field.IsDefined(typeof(SerializeFieldAttribute)))
        && _field.FieldType.IsEngineSerialized();

    public static bool IsEngineSerialized(this Type _type)
    {
        // Generic types are decided here and never reach the later checks: List<List<int>> passes
        // by recursion, while Dictionary<string, int> and int? are refused.
        if (_type.IsGenericType)
            return _type.GetGenericTypeDefinition() == typeof(List<>)
                && _type.GetGenericArguments()[0].IsEngineSerialized();
        if (_type.GetIListElementType(out var elementType))
            return elementType.IsEngineSerialized();
        // The attribute must stand on the class itself, because inherit is false; a base class
        // that has it is not enough.
        return _type.IsValueType || _type == typeof(string) || _type.IsAssignableTo(typeof(EngineObject))
            || _type.IsDefined(typeof(SerializableAttribute), inherit: false);
    }

    public static bool GetIListElementType(this Type _type, [NotNullWhen(true)] out Type? _elementType)
    {
        // Arrays give their element type and other lists their first generic argument, so int[]
        // and List<int> both give int. A type that is no IList, or has neither, gives null and so
        // false.
        _elementType = _type.IsAssignableTo(typeof(IList)) ? _type.GetElementType()
            ?? _type.GetGenericArguments().FirstOrDefault() : null;
        return _elementType is not null;
    }

    /// <summary>
    /// With _checkDerivedClassses the runtime type is scanned, otherwise T. Reflection leaves out
    /// private fields of base classes in both cases.
    /// </summary>
    internal static Exception? ValidateSerializableVariablesInternal<T>(
        T _object, bool _onlyCheckInputType, bool _allowIgnoreValidation, bool _checkDerivedClassses,
        params string[] _excludedMembers)
        where T : notnull =>
        (_checkDerivedClassses ? _object.GetType() : typeof(T)).GetFields(InstanceFieldFlags)
            .Where(field => !(_onlyCheckInputType && field.DeclaringType != _object.GetType())
                && !_excludedMembers.Contains(field.Name)
                && !(_allowIgnoreValidation && field.IsDefined(typeof(IgnoreValidationAttribute)))
                && field.IsEngineSerialized())
            .Select(field => CheckNullField(_object, field))
            .FirstOrDefault(error => error is not null);

    /// <summary>
    /// An unknown name throws instead of being returned, but only when it is reached: if the first
    /// name is unassigned, its error comes back before the second is looked up. Fields that are not
    /// serialisable are skipped.
    /// </summary>
    internal static Exception? CheckVariablesInternal<T>(T _object, params string[] _memberNames)
        where T : notnull => _memberNames
            .Select(name => typeof(T).GetField(name, InstanceFieldFlags)
            ?? throw new InvalidOperationException(
                $"Couldn't find field {name} GameObject [{(_object as Component)?.Object.Name}]"))
            .Where(IsEngineSerialized)
            .Select(field => CheckNullField(_object, field))
            .FirstOrDefault(error => error is not null);

    static Exception? CheckNullField(object owner, FieldInfo field)
    {
        var ownerText = owner is Component component
            ? $"<i><b><color=white>{component.Object.Name}</color> "
                + $"(<color=#44c7a1>{owner.GetType().Name}</color>)</b></i>"
            : $"Serializable Structure <i><b><color=#44c7a1>{owner.GetType().Name}</color></b></i>";
        var (typeName, fieldName) = (field.FieldType.Name, field.Name);
        var hierarchy = $"<i><b><color=#44c7a1>{typeName}</color> <color=white>{fieldName}</color></b></i> "
            + $"in {ownerText}\n";
        var value = field.GetValue(owner);
        if (IsNullOrDestroyed(value))
            return new InvalidOperationException(
                $"<i><b><color=#44c7a1>{typeName}</color> <color=white>{fieldName}</color></b></i> "
                + $"has not been assigned in {ownerText}{Advice}{hierarchy}");
        // FindIndex gives -1 for an empty or fully assigned list, which ends the check; for [a,
        // null, b] index is 1.
        if (value is not IList list
            || list.Cast<object?>().ToList().FindIndex(IsNullOrDestroyed) is not (>= 0 and var index))
            return null;
        return new InvalidOperationException(
            $"<i><b><color=#44c7a1>{typeName}</color></b> <b><color=white>{fieldName}</color></b></i> "
            + $"at <i><b><color=white>array element {index}</color></b></i> has not been assigned in "
            + $"{ownerText}{Advice}{hierarchy}");
    }

    /// <summary>
    /// A destroyed engine object is still a non-null reference, so IsAlive has to be asked as well.
    /// </summary>
    static bool IsNullOrDestroyed(object? value) =>
        value is null || value is EngineObject engineObject && !engineObject.IsAlive();
}
