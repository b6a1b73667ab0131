using System.Globalization;
using System.Reflection;

/// <summary>The number of the source, which counts apart from that of the game.</summary>
public static class VersionNumber
{
    public static readonly string Version_Major = "1";

    public static readonly string Version_Minor = "1";

    /// <summary>When the build was made, such as "2024-04-09 14:07".</summary>
    public static readonly string BuildDate = File.GetLastWriteTime(typeof(VersionNumber).Assembly.Location)
        .ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);

    /// <summary>
    /// The commit that the build was made from; the build writes it behind the "+" of the program's version.
    /// </summary>
    public static readonly string SSH_ID = (Assembly.GetEntryAssembly() ?? typeof(VersionNumber).Assembly)
        .GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split('+') is [_, var commit]
        ? commit : "";
}
