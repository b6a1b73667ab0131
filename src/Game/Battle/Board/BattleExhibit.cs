using Korvu.Environment;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Gameplay;

/// <summary>Opens complete matches against the computer, for example with `./run show battle`.</summary>
static class BattleExhibit
{
    /// <summary>The time until all fighters have reached their positions, in seconds.</summary>
    const double SettlingTime = 8;

    [Exhibit("battle")]
    static void Battle(ExhibitRoom room) => Open(room, 0);

    [Exhibit("battle-one")]
    static void OneFighterEach(ExhibitRoom room) => Open(room, 1, "snow");

    [Exhibit("battle-four")]
    static void FourFightersEach(ExhibitRoom room) => Open(room, 4, "terrace");

    [Exhibit("battle-full")]
    static void SevenFightersEach(ExhibitRoom room) => Open(room, 7);

    /// <summary>Shows a turn of the opponent.</summary>
    [Exhibit("battle-reply")]
    static void OpponentTurn(ExhibitRoom room)
    {
        Open(room, 3, "terrace");
        WhenReady(room, PracticeOpponentTurn.Begin);
    }

    /// <summary>Plays cards. For example, `./run show battle-play 25 133` plays the cards 25 and 133.</summary>
    [Exhibit("battle-play")]
    static void Play(ExhibitRoom room)
    {
        Open(room, 3, "terrace");
        WhenReady(room, static () =>
            GlobalCoroutine.StartGlobalCoroutine(PracticePlay.PlayCards(Exhibits.Ids is []
                ? [435, 72] : Exhibits.Ids)));
    }

    static void WhenReady(ExhibitRoom room, Action begin)
    {
        GlobalCoroutine.StartGlobalCoroutine(Steps());

        IEnumerator Steps()
        {
            yield return Wait.Until(room.IsReady);
            begin();
        }
    }

    static void Open(ExhibitRoom room, int fighterCount, string? arena = null)
    {
        var settings = ArenaTemplates.Settings;
        settings.debugEnvironment = Array.Find(settings.environments, environment => environment.Name == arena);
        room.Camera.Object.Destroy();
        PracticeMatch.Start(room.World, fighterCount);
        var (clock, readySince) = (room.World.Clock, 0d);
        room.IsReady = () =>
        {
            if (!AreBothSidesReady(fighterCount))
                readySince = clock.Now;
            return clock.Now - readySince > (fighterCount > 0 || Exhibits.Ids.Length > 0 ? SettlingTime : 0);
        };
    }

    static bool AreBothSidesReady(int fighterCount) => GameplayService.gameState is { gameStarted: true } state
        && state.players.All(player => HasHero(player.Value) && HasFighters(player.Value, fighterCount));

    static bool HasHero(PlayerInfo player) =>
        player.avatar is PlayerAvatar { korvuController.KorvuBuilderManager.currentKorvuAssigned: not null };

    static bool HasFighters(PlayerInfo player, int fighterCount) =>
        player.BoardCards.Count >= fighterCount
        && player.BoardCards.All(static view =>
            view is BoardCreature { cardRender: CardRender { front.IsActiveSelf: true } });
}
