namespace Quorvell.Attributes;

/// <summary>The field may stay empty. Idle: only <see cref="ComponentExtensions"/> looks for it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class IgnoreValidationAttribute : Attribute;
