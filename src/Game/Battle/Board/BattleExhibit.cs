using Korvu.Game.Developer.Showroom;

namespace Korvu.Gameplay;

/// <summary>A whole match against a master, as it begins: `./run show battle`.</summary>
static class BattleExhibit
{
    /// <summary>Seconds until a full table has come to rest.</summary>
    const double WalkToTheirPlaces = 8;

    [Exhibit("battle")]
    static void Battle(Game.Developer.Showroom.Room room) => Open(room, full: false);

    /// <summary>The same with full boards from the beginning.</summary>
    [Exhibit("battle-full")]
    static void FullBattle(Game.Developer.Showroom.Room room) => Open(room, full: true);

    static void Open(Game.Developer.Showroom.Room room, bool full)
    {
        room.Camera.Object.Destroy();
        PracticeMatch.Start(room.World, full);
        var (clock, arrival) = (room.World.Clock, 0d);
        room.IsReady = () =>
        {
            if (!IsEverybodyThere(full))
                arrival = clock.Now;
            return clock.Now - arrival > (full ? WalkToTheirPlaces : 0);
        };
    }

    static bool IsEverybodyThere(bool full) => GameplayService.gameState is { gameStarted: true } state
        && state.players.All(player => IsSeated(player.Value) && (!full || HasFullBoard(player.Value)));

    static bool IsSeated(PlayerInfo player) =>
        player.avatar is PlayerAvatar { korvuController.KorvuBuilderManager.currentKorvuAssigned: not null };

    static bool HasFullBoard(PlayerInfo player) =>
        !player.namedZones[GameZonesEnum.Board].HasRoom && player.BoardCards.All(static view => view is BoardCreature { cardRender: CardRender { front.IsActiveSelf: true } });
}
