using Korvu.Environment;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Gameplay;

/// <summary>Opens complete matches against the computer.</summary>
static class BattleExhibit
{
    const double SecondsUntilFightersAreInPlace = 8;

    [Exhibit("battle")]
    static void Battle(ExhibitWithoutServer room) => OpenMatch(room, fighterCount: 0);

    [Exhibit("battle-one")]
    static void OneFighterEach(ExhibitWithoutServer room) => OpenMatch(room, fighterCount: 1, arenaName: "snow");

    [Exhibit("battle-four")]
    static void FourFightersEach(ExhibitWithoutServer room) => OpenMatch(room, fighterCount: 4, arenaName: "terrace");

    [Exhibit("battle-full")]
    static void SevenFightersEach(ExhibitWithoutServer room) => OpenMatch(room, fighterCount: 7);

    [Exhibit("battle-reply")]
    static void OpponentTurn(ExhibitWithoutServer room)
    {
        OpenMatch(room, fighterCount: 3, arenaName: "terrace");
        RunWhenReady(room, DemoOpponentTurn.Begin);
    }

    /// <summary>`./run show battle-play 25 133` plays the cards 25 and 133.</summary>
    [Exhibit("battle-play")]
    static void PlayCards(ExhibitWithoutServer room)
    {
        OpenMatch(room, fighterCount: 3, arenaName: "terrace");
        RunWhenReady(room, static () =>
            GlobalCoroutine.StartGlobalCoroutine(DemoPlay.PlayCards(Exhibits.RequestedIds is []
                ? [435, 72] : Exhibits.RequestedIds)));
    }

    static void RunWhenReady(ExhibitWithoutServer room, Action action)
    {
        GlobalCoroutine.StartGlobalCoroutine(WaitAndRun());

        IEnumerator WaitAndRun()
        {
            yield return Wait.Until(room.IsReady);
            action();
        }
    }

    static void OpenMatch(ExhibitWithoutServer room, int fighterCount, string? arenaName = null)
    {
        var settings = ArenaTemplates.Settings;
        settings.debugEnvironment = Array.Find(settings.environments, environment => environment.Name == arenaName);
        room.Camera.Object.Destroy();
        DemoMatch.Start(room.World, fighterCount);
        var (clock, lastUnreadyTime) = (room.World.Clock, 0d);
        room.IsReady = () =>
        {
            if (!AreBothSidesReady(fighterCount))
                lastUnreadyTime = clock.Now;
            // If cards are requested, DemoMatch adds fighters even if fighterCount is 0.
            var hasFighters = fighterCount > 0 || Exhibits.RequestedIds.Length > 0;
            // Fighters are visible before they are in place.
            return clock.Now - lastUnreadyTime > (hasFighters ? SecondsUntilFightersAreInPlace : 0);
        };
    }

    static bool AreBothSidesReady(int fighterCount) => GameplayService.gameState is { gameStarted: true } state
        && state.players.All(entry => IsKorvuLoaded(entry.Value) && AreFightersVisible(entry.Value, fighterCount));

    static bool IsKorvuLoaded(PlayerInfo player) =>
        player.avatar is PlayerAvatar { korvuController.KorvuBuilderManager.currentKorvuAssigned: not null };

    static bool AreFightersVisible(PlayerInfo player, int fighterCount) =>
        player.BoardCards.Count >= fighterCount
        && player.BoardCards.All(static card =>
            card is BoardCreature { cardRender: CardRender { front.IsActiveSelf: true } });
}
