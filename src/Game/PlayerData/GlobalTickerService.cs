/*
 * Invokes the static OnTick every two seconds from an endless routine that InitEssentials starts,
 * with the first tick after one full interval.
 */
namespace Korvu.Game.PlayerData;

public sealed class GlobalTickerService : Component, IServiceStandard
{
    const double IntervalSeconds = 2;

    public static Action? OnTick;

    public void InitEssentials() => StartRoutine(RefreshTicker());

    public void InitFinal() { }

    /// <summary>
    /// OnTick is static and would outlive this component, so clearing it drops subscribers that are
    /// still attached.
    /// </summary>
    protected override void OnDestroy() => OnTick = null;

    static IEnumerator RefreshTicker()
    {
        while (true)
        {
            yield return Wait.Seconds(IntervalSeconds);
            OnTick?.Invoke();
        }
    }
}
