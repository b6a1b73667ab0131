using System.Reflection;

namespace Quorvell;

public static partial class Helpers
{
    /// <summary>A copy with the same public members. What they refer to is shared.</summary>
    public static T CloneData<T>(T _original) where T : new()
    {
        // Boxed, since a value type would otherwise be filled in a copy of its own.
        object copy = new T()!;
        var type = _original!.GetType();
        foreach (var property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
            property.SetValue(copy, property.GetValue(_original));
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
            field.SetValue(copy, field.GetValue(_original));
        return (T)copy;
    }
}
