using Quorvell.Attributes;

namespace Quorvell.Environment;

/// <summary>
/// The field is filled from an environment variable of the build. Currently unused: settings are read where they are
/// needed.
/// </summary>
public sealed class EnvironmentVariableAttribute : PropertyAttribute;
