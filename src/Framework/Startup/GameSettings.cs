using System.Text.RegularExpressions;

namespace Quorvell.GameFramework;

/// <summary>The settings of the program, not those that a player can change.</summary>
public sealed class GameSettings
{
    public IReadOnlyList<ServicePrefab> ServicePrefabs { get; init; } = [];

    public IReadOnlyList<AddressableService> ServiceAddressables { get; init; } = [];

    /// <summary>Assemblies that are not searched for services.</summary>
    public IReadOnlyList<ExcludeAssembly> ExcludeAssemblies { get; init; } = [];

    /// <summary>Whether the time that each service takes to start is saved to "chrome-trace.json".</summary>
    public bool OutputChromeTraceJsonDump { get; init; }

    /// <summary>Whether the lower right corner of the screen shows the current state of the game.</summary>
    public bool DrawDebugFSMData { get; init; }

    public bool FSMVerboseLogging { get; init; }

    public LogLevel FrameworkBootstrapperLogging { get; init; }

    /// <summary>
    /// Whether builds for developers show one loading message at a time instead of the messages of all services.
    /// </summary>
    public bool ShowFinalLoadingMessagesOnDev { get; init; }

    /// <summary>Like <see cref="ShowFinalLoadingMessagesOnDev"/>, but for all other builds.</summary>
    public bool ShowFinalLoadingMessagesOnProd { get; init; }

    public int TargetFrameRate { get; init; } = 60;

    /// <summary>Currently unused.</summary>
    public bool ShouldDownRes { get; init; }

    /// <summary>Currently unused.</summary>
    public int DownResModifier { get; init; } = 1;

    public sealed record AddressableService(string ServicePrefabAddressable, ServiceType ServiceType);

    /// <param name="Name">The assembly's name without the version, or a regular expression.</param>
    public sealed record ExcludeAssembly(string Name, bool UseRegex = false)
    {
        public bool IsMatch(string _assemblyName) => UseRegex
            ? Regex.IsMatch(_assemblyName, Name, RegexOptions.IgnoreCase)
            : string.Equals(_assemblyName, Name, StringComparison.OrdinalIgnoreCase);
    }
}
