namespace Korvu.Records;

/// <summary>Lets content files contain the name of an enumeration value instead of this number.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NamedByAttribute(Type enumeration) : Attribute
{
    public Type Enumeration { get; } = enumeration;
}
