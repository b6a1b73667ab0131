namespace Korvu.Records;

/// <summary>
/// Marks a number that is a value of this enumeration. Content files may contain the name of the value instead.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NamedByAttribute(Type enumeration) : Attribute
{
    public Type Enumeration { get; } = enumeration;
}
