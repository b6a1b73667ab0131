namespace Korvu.Game.Backend;

/// <summary>Waits that stand still while the game does.</summary>
static class GameTime
{
    public static async Task Delay(double seconds)
    {
        var clock = World.Current.Clock;
        for (var end = clock.Now + seconds; clock.Now < end;)
            await World.Current.MainThread.NextFrame();
    }
}
