/*
 * Holds the switches and names that AnalyticsManager consults for each event. CanSendTo requires
 * the main switch and the system's own flag, and refuses Monetisation in debug builds.
 */
using Quorvell.GameFramework;
using Quorvell.Singleton;

namespace Quorvell.Analytics;

/// <summary>Determines which analytics events are sent.</summary>
[ScriptableSingleton("Quorvell/Analytics/AnalyticsOverrides", CreateDefaultAsset = true, DuplicateAsset = true)]
public sealed class AnalyticsOverrides : ScriptableSingleton<AnalyticsOverrides>
{
    public bool sendAnalyticsEvents = true;
    public bool forceDebugBuild;
    /// <summary>
    /// In two's complement -1 has all bits set, so each system is enabled by default.
    /// </summary>
    public AnalyticsSystems enabledSystems = (AnalyticsSystems)(-1);
    public float diagnosticRefreshInterval = 60;
    public AnalyticsEventNames analyticsEventNames = new();
    public AnalyticsParamsNames analyticsParamsNames = new();
    public bool sendAppSessionEvents = true;

    [Flags]
    public enum AnalyticsSystems { Monetisation = 1, Attribution = 2, Advertising = 4, Product = 8, Social = 16 }

    /// <summary>
    /// A release build can be made to count as a debug build, but not the reverse.
    /// </summary>
    public bool IsDebugBuild => forceDebugBuild || BuildKind.IsDevelopment;

    /// <summary>Debug builds do not report purchases, because developers would distort the statistics.</summary>
    public bool CanSendTo(AnalyticsSystems _system) =>
        sendAnalyticsEvents && enabledSystems.HasFlag(_system)
        && !(_system == AnalyticsSystems.Monetisation && IsDebugBuild);
}
