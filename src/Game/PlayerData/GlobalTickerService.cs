namespace Korvu.Game.PlayerData;

/// <summary>Raises an event every two seconds. Screens then update their countdowns.</summary>
public sealed class GlobalTickerService : Component, IServiceStandard
{
    const double Interval = 2;

    public static Action? OnTick;

    public void InitEssentials() => StartRoutine(RefreshTicker());

    public void InitFinal() { }

    protected override void OnDestroy() => OnTick = null;

    static IEnumerator RefreshTicker()
    {
        while (true)
        {
            yield return Wait.Seconds(Interval);
            OnTick?.Invoke();
        }
    }
}
