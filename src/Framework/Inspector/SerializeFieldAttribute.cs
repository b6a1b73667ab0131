namespace Quorvell.Attributes;

/// <summary>
/// Marks a private field that is saved with its component. Currently unused: templates are written in code, and there
/// is no editor.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SerializeFieldAttribute : Attribute;
