using Quorvell.Attributes;

namespace Quorvell.Environment;

/// <summary>
/// Marks a field that gets its value from an environment variable of the build. Currently unused: settings are read
/// where they are needed.
/// </summary>
public sealed class EnvironmentVariableAttribute : PropertyAttribute;
