namespace Korvu.Records;

/// <summary>Marks a number for which content files may contain the name of an enumeration value.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NamedByAttribute(Type enumeration) : Attribute
{
    public Type Enumeration { get; } = enumeration;
}
