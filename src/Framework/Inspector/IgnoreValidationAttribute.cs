namespace Quorvell.Attributes;

/// <summary>
/// Marks a field that can be null. Currently unused: only <see cref="ComponentExtensions"/> checks it.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public class IgnoreValidationAttribute : Attribute;
