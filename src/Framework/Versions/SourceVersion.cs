using System.Globalization;
using System.Reflection;

/// <summary>Identifies the build. Players see <see cref="Quorvell.CurrentBundleVersion"/> instead.</summary>
public static class VersionNumber
{
    public static readonly string Version_Major = "1";

    public static readonly string Version_Minor = "1";

    public static readonly string BuildDate = File.GetLastWriteTime(typeof(VersionNumber).Assembly.Location)
        .ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);

    /// <summary>The Git commit from which the program was built.</summary>
    public static readonly string SSH_ID = (Assembly.GetEntryAssembly() ?? typeof(VersionNumber).Assembly)
        .GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split('+') is [_, var commit]
        ? commit : "";
}
