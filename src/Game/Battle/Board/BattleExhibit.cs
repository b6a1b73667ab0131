using Korvu.Game.Showroom;

namespace Korvu.Gameplay;

/// <summary>A whole match against a master, as it begins: `./run show battle`.</summary>
static class BattleExhibit
{
    [Exhibit("battle")]
    static void Battle(Game.Showroom.Room room) => Open(room, full: false);

    /// <summary>The same with full boards from the beginning.</summary>
    [Exhibit("battle-full")]
    static void FullBattle(Game.Showroom.Room room) => Open(room, full: true);

    static void Open(Game.Showroom.Room room, bool full)
    {
        room.Camera.Object.Destroy();
        // Both creatures leap to their places, and then the hands are dealt.
        room.EntryTime = 8;
        PracticeMatch.Start(room.World, full);
    }
}
