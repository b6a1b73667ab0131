namespace Quorvell.Attributes;

/// <summary>
/// The field is saved with its component although it is not public. Currently unused: templates are written in code,
/// and there is no editor.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SerializeFieldAttribute : Attribute;
