namespace Korvu.Records;

/// <summary>Marks a number that content files may contain as the name of an enum value.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NamedByAttribute(Type enumType) : Attribute
{
    public Type EnumType { get; } = enumType;
}
