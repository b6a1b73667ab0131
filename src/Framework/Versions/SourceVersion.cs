using System.Reflection;

/// <summary>The number of the source, which counts apart from that of the game.</summary>
public static class VersionNumber
{
    public static readonly string Version_Major = "1";

    public static readonly string Version_Minor = "1";

    /// <summary>The commit that the build was made from; the build writes it behind the "+" of the program's version.</summary>
    public static readonly string SSH_ID = typeof(VersionNumber).Assembly
        .GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split('+') is [_, var commit] ? commit : "";
}
