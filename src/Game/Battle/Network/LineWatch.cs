using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

/// <summary>Lets the player know what his match waits for when a line is broken, for as long as it is.</summary>
public sealed class LineWatch : Component
{
    /// <summary>Most lines are mended before anybody would ask.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(4);

    public BrokenLine Broken { get; private set; }

    static RealtimeClient Client => NetworkingService.Client;

    protected override void Update() => Tell(
        Client.Silence > Patience ? BrokenLine.Own
        : Client.Room?.Players.Any(static player => Client.IsSilent(player) && player != Client.LocalPlayer) == true ? BrokenLine.Opponents
        : BrokenLine.None);

    protected override void OnDestroy() => Tell(BrokenLine.None);

    void Tell(BrokenLine broken)
    {
        if (broken == Broken)
            return;
        Broken = broken;
        GameplayService.Panels.ShowBrokenLine(broken);
    }
}
