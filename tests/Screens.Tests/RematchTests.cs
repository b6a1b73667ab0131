using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.Battle.Before;
using Korvu.Game.Screens.Popups;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.Battle;

namespace Korvu.Screens.Tests;

/// <summary>From the menu into a match with another player, into the next one with him, and back.</summary>
public sealed class RematchTests : IDisposable
{
    readonly PrivateServer server = new();
    readonly HeadlessGame game;

    public RematchTests() => game = new HeadlessGame(server, hasCreature: true);

    static UIPanelService Panels => Service.Get<UIPanelService>();

    static UserCoreData Record => ServerService.User.UserPlayerData.userCoreData;

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void After_a_ranked_match_both_may_play_again_and_both_results_count()
    {
        game.EnterMenu();
        var rival = new Rival(server.Address);
        var matchmaking = Service.Get<MatchmakingService>();
        // The rival may need long to come: the room has to stay where he finds it, and no computer may take his place.
        matchmaking.matchMakingSettings = new() { allSO_MatchMaking_GSImporterLocalData = [new() { ccu = -1, timeToExpand = int.MaxValue, timeToAI = int.MaxValue }] };
        matchmaking.JoinRandomMatch(GameModeType.Ranked);

        PlayMatch(rival, 1);
        Panels.GetPanel<PNL_RematchPopup>().YesRematch();
        Play(1);
        Assert.Equal("CardGame.Rematch", GameFSM.FSM.CurrentStatePath);
        rival.Say(NetworkProtocol.RematchReadyUp, new RematchReadyMessage());
        PlayMatch(rival, 2);
        Assert.Equal([2, 0], MasterServerManager.Instance!.record!.allRecords.Select(entry => entry.wins).OrderDescending());

        Panels.GetPanel<PNL_RematchPopup>().NoRematch();
        PlayUntil(() => GameFSM.FSM.CurrentStatePath == "Hub.MainMenu" && rival.IsAlone && !Panels.PanelIsActive(CardGame_UIPanelIds.RematchPopup));
    }

    void PlayMatch(Rival rival, int matches)
    {
        // In a hurry, the screens would be faster than the word of who begins.
        game.PlayUntil(static () => GameplayService.gameState is { gameEnded: false } match && match.players.Any(static player => player.Value.isActivePlayer));
        // The server tells matches apart by their time.
        server.Time.Now += TimeSpan.FromSeconds(1);
        PlayUntil(() => Panels.PanelIsActive(CardGame_UIPanelIds.HandSelection));
        // From its first picture on: no time is left over from the match before.
        Assert.Contains(Panels.GetPanel<PNL_HandSelection>().Object.AllInChildren<UILocLabelTextMesh>(), static label => label.TextMesh.Text == "30");
        Play(1);
        Panels.GetPanel<PNL_HandSelection>().OnConfirmButtonPressed();
        PlayUntil(() => GameplayService.gameState.gameStarted || rival.Defeats == matches);
        PlayUntil(() => Panels.PanelIsActive(CardGame_UIPanelIds.RematchPopup));
        Assert.True(game.World.Audio.IsPlaying("Music_WinSequence"));
        var other = game.Play(Task.Run(rival.ReportAsync));
        Assert.Equal((matches, matches), (Record.playerStatsData.gamesPlayed, Record.playerStatsData.gamesWon));
        Assert.Equal((matches, 0), (other.playerStatsData.gamesPlayed, other.playerStatsData.gamesWon));
        Assert.True(Record.playerRankData.currentRank >= matches && other.playerRankData.currentRank == 0);
    }

    void PlayUntil(Func<bool> isTrue) => game.PlayUntil(isTrue, hurry: 5);

    void Play(double seconds)
    {
        var end = game.World.Clock.Now + seconds;
        PlayUntil(() => game.World.Clock.Now > end);
    }
}
