namespace Korvu.Records;

/// <summary>The number is a value of that enumeration, so content files may write its name.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NamedByAttribute(Type enumeration) : Attribute
{
    public Type Enumeration { get; } = enumeration;
}
