namespace Korvu.Records;

/// <summary>In content files, the marked number can be written as the name of an enum value.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class EnumValueAttribute(Type enumType) : Attribute
{
    public Type EnumType { get; } = enumType;
}
