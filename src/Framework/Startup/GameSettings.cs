using System.Text.RegularExpressions;

namespace Quorvell.GameFramework;

/// <summary>The settings of the framework.</summary>
public sealed class GameSettings
{
    /// <summary>The templates of services that are components. All other services are found automatically.</summary>
    public IReadOnlyList<ServicePrefab> ServicePrefabs { get; init; } = [];

    /// <summary>Services whose templates are loaded as resources.</summary>
    public IReadOnlyList<AddressableService> ServiceAddressables { get; init; } = [];

    /// <summary>Assemblies that are not searched for services.</summary>
    public IReadOnlyList<ExcludeAssembly> ExcludeAssemblies { get; init; } = [];

    /// <summary>
    /// Saves the duration of each service's initialisation to "chrome-trace.json". Only in builds for developers.
    /// </summary>
    public bool OutputChromeTraceJsonDump { get; init; }

    /// <summary>Shows the current states in the lower right corner.</summary>
    public bool DrawDebugFSMData { get; init; }

    public bool FSMVerboseLogging { get; init; }

    public LogLevel FrameworkBootstrapperLogging { get; init; }

    public bool ShowFinalLoadingMessagesOnDev { get; init; }

    public bool ShowFinalLoadingMessagesOnProd { get; init; }

    public int TargetFrameRate { get; init; } = 60;

    /// <summary>Whether small devices should reduce the resolution by <see cref="DownResModifier"/>.</summary>
    public bool ShouldDownRes { get; init; }

    public int DownResModifier { get; init; } = 1;

    public sealed record AddressableService(string ServicePrefabAddressable, ServiceType ServiceType);

    /// <summary>
    /// An assembly that is not searched. The name is either the full name or a regular expression that matches a part
    /// of it. Case-insensitive.
    /// </summary>
    public sealed record ExcludeAssembly(string Name, bool UseRegex = false)
    {
        public bool IsMatch(string _assemblyName) => UseRegex
            ? Regex.IsMatch(_assemblyName, Name, RegexOptions.IgnoreCase)
            : string.Equals(_assemblyName, Name, StringComparison.OrdinalIgnoreCase);
    }
}
