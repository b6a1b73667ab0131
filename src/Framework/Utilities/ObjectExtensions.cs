/*
 * Uses reflection to compare two objects by their properties and to test whether an object's type
 * derives from an open generic type.
 */
using System.Reflection;

namespace Korvu.Utilities;

/// <summary>Currently unused.</summary>
public static class ObjectExtensions
{
    /// <summary>
    /// Both objects must have exactly the same runtime type. Values are compared with Equals, so
    /// nested objects count as equal only if their own Equals says so.
    /// </summary>
    public static bool PropertiesEqual(this object? _this, object? _other, string? _excludeProperty = null)
    {
        if (_this is null || _other is null)
            return _this == _other;
        return _this.GetType() == _other.GetType()
            && _this.GetType().GetProperties(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
                .Where(property => property.Name != _excludeProperty)
                .All(property => Equals(property.GetValue(_this), property.GetValue(_other)));
    }

    /// <summary>
    /// Climbs the base classes and strips type arguments, so a class derived from List&lt;int&gt;
    /// matches typeof(List&lt;&gt;). Interfaces are not examined, and null gives false.
    /// </summary>
    public static bool IsSubclassOfRawGeneric(this object? _this, Type _genericType)
    {
        for (var type = _this?.GetType(); type is not null && type != typeof(object); type = type.BaseType)
            if ((type.IsGenericType ? type.GetGenericTypeDefinition() : type) == _genericType)
                return true;
        return false;
    }
}
