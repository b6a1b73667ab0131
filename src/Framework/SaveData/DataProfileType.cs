/*
 * Holds a reference to a profile class as a string and turns it back into a Type on demand.
 * Setting Type checks the class and stores its shortened name, and reading Type resolves that
 * name. The two implicit operators let code use a Type and this struct interchangeably.
 */
namespace Quorvell.SaveData;

/// <summary>Stores the name of a class that is derived from <see cref="DataProfile"/>. Currently unused.</summary>
public struct DataProfileType
{
    static readonly Type DATA_PROFILE_TYPE = typeof(DataProfile);
    static readonly string[] AssemblyDetails = [", Version=", ", Culture=", ", PublicKeyToken="];

    public string? typeName;
    Type? type;

    /// <summary>
    /// The resolved type is kept after the first successful lookup. A name that resolves to nothing
    /// gives null and is looked up again at the next read. Null can be assigned and skips the
    /// inheritance check.
    /// </summary>
    public Type? Type
    {
        get => type ??= typeName is { Length: > 0 } ? System.Type.GetType(typeName) : null;
        set
        {
            if (value?.IsAssignableTo(DATA_PROFILE_TYPE) == false)
                throw new ArgumentException($"{value.Name} can't be assigned, doesn't inherit from DataProfile");
            (type, typeName) = (value, MinifyTypeAssemblyName(value));
        }
    }

    public static string MinifyTypeAssemblyName(Type? _type)
    {
        var qualifiedName = _type?.AssemblyQualifiedName ?? "";
        var endIndex = AssemblyDetails.Select(detail => qualifiedName.IndexOf(detail, StringComparison.Ordinal))
            .Where(index => index >= 0).DefaultIfEmpty(qualifiedName.Length).Min();
        return qualifiedName[..endIndex];
    }

    public static implicit operator Type?(DataProfileType _type) => _type.Type;

    public static implicit operator DataProfileType(Type? _type) => new() { Type = _type };
}
