namespace Quorvell.Attributes;

/// <summary>Currently unused.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SerializeFieldAttribute : Attribute;
