using Quorvell.Attributes;

namespace Quorvell.Environment;

/// <summary>The field is filled from a variable of the build.</summary>
public sealed class EnvironmentVariableAttribute : PropertyAttribute;
