namespace Korvu.Records;

/// <summary>The number is a value of this enumeration. Content files may contain the member's name instead.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NamedByAttribute(Type enumeration) : Attribute
{
    public Type Enumeration { get; } = enumeration;
}
