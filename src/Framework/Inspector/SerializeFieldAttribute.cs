namespace Quorvell.Attributes;

/// <summary>
/// The field is stored with its component although others cannot see it.
/// Idle: templates are code, and no editor reads it.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SerializeFieldAttribute : Attribute;
