using System.Reflection;

namespace Quorvell;

public static partial class Helpers
{
    public static T CloneData<T>(T _original) where T : new()
    {
        // A struct must be boxed here. Otherwise the values would be written to a temporary copy.
        object copy = new T()!;
        var type = _original!.GetType();
        foreach (var property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
            property.SetValue(copy, property.GetValue(_original));
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
            field.SetValue(copy, field.GetValue(_original));
        return (T)copy;
    }
}
