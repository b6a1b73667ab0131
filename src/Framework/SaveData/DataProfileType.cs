namespace Quorvell.SaveData;

/// <summary>
/// Refers to a class derived from <see cref="DataProfile"/> by its name, without the version of the assembly.
/// Currently unused: the server stores the player's data.
/// </summary>
public struct DataProfileType
{
    static readonly Type DATA_PROFILE_TYPE = typeof(DataProfile);
    static readonly string[] AssemblyDetails = [", Version=", ", Culture=", ", PublicKeyToken="];

    public string? typeName;
    Type? type;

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
        var name = _type?.AssemblyQualifiedName ?? "";
        var end = AssemblyDetails.Select(detail => name.IndexOf(detail, StringComparison.Ordinal))
            .Where(index => index >= 0).DefaultIfEmpty(name.Length).Min();
        return name[..end];
    }

    public static implicit operator Type?(DataProfileType _type) => _type.Type;

    public static implicit operator DataProfileType(Type? _type) => new() { Type = _type };
}
