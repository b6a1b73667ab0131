namespace Quorvell.Attributes;

/// <summary>Marks a private field that is saved with its component. Currently unused.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SerializeFieldAttribute : Attribute;
