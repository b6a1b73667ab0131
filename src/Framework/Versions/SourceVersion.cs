using System.Globalization;
using System.Reflection;

/// <summary>
/// The version of the source code. The version of the game is in <see cref="Quorvell.CurrentBundleVersion"/>.
/// </summary>
public static class VersionNumber
{
    public static readonly string Version_Major = "1";

    public static readonly string Version_Minor = "1";

    /// <summary>The time of the build, such as "2024-04-09 14:07".</summary>
    public static readonly string BuildDate = File.GetLastWriteTime(typeof(VersionNumber).Assembly.Location)
        .ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);

    /// <summary>The Git commit from which the program was built.</summary>
    public static readonly string SSH_ID = (Assembly.GetEntryAssembly() ?? typeof(VersionNumber).Assembly)
        .GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split('+') is [_, var commit]
        ? commit : "";
}
