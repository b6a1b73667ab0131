using Quorvell.GameFramework;
using Quorvell.Singleton;

namespace Quorvell.Analytics;

/// <summary>Settings that determine which events are sent, and to which system.</summary>
[ScriptableSingleton("Quorvell/Analytics/AnalyticsOverrides", CreateDefaultAsset = true, DuplicateAsset = true)]
public sealed class AnalyticsOverrides : ScriptableSingleton<AnalyticsOverrides>
{
    /// <summary>If false, no events are sent.</summary>
    public bool sendAnalyticsEvents = true;

    public bool forceDebugBuild;
    public AnalyticsSystems enabledSystems = (AnalyticsSystems)(-1);
    public float diagnosticRefreshInterval = 60;
    public AnalyticsEventNames analyticsEventNames = new();
    public AnalyticsParamsNames analyticsParamsNames = new();
    public bool sendAppSessionEvents = true;

    [Flags]
    public enum AnalyticsSystems { Monetisation = 1, Attribution = 2, Advertising = 4, Product = 8, Social = 16 }

    public bool IsDebugBuild => forceDebugBuild || BuildKind.IsDevelopment;

    /// <summary>
    /// Whether a system receives events. Developers' purchases are not sent, because they would distort the statistics.
    /// </summary>
    public bool CanSendTo(AnalyticsSystems _system) =>
        sendAnalyticsEvents && enabledSystems.HasFlag(_system)
        && !(_system == AnalyticsSystems.Monetisation && IsDebugBuild);
}
