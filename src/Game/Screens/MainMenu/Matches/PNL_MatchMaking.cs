using Korvu.Game.Battle.Network;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>The popup that is visible while the game searches for an opponent.</summary>
public sealed partial class PNL_MatchMaking : UIPanel_Popup
{
    UILocLabelBase timeTakenLoc = null!, searchScopeText = null!;
    Button quitButton = null!;
    IMatchmakingSession? session;
    bool hasSearchedEqualRanks;

    /// <summary>Shows the progress of a search. Call this again if the search continues in another session.</summary>
    public void InitialiseForSession(IMatchmakingSession _session)
    {
        ResetTriggers();
        session = _session;
        session.OnMatchReadyToStart += DisplayMatchReadyToStart;
        session.OnWaitingForPlayers += DisplayWaitingForPlayers;
        session.OnMatchStart += EnterCardGameMode;
    }

    /// <summary>Cancels the search, even if it is still waiting for a connection.</summary>
    public void UI_CancelMatchmaking()
    {
        Service.Get<MatchmakingService>().CancelMatchMaking();
        ResetTriggers();
        UI_ClosePopup_Cancel();
    }

    protected override void OnTurnOn()
    {
        quitButton.Object.SetActive(true);
        timeTakenLoc.Set(LocIDs.Matchmaking_Searching);
        searchScopeText.SetTextDirectly("");
        hasSearchedEqualRanks = false;
    }

    internal void DisplayMatchReadyToStart()
    {
        timeTakenLoc.Set(session is { IsRoomCreater: true } ? LocIDs.Matchmaking_Starting : LocIDs.Matchmaking_Found);
        searchScopeText.SetTextDirectly("");
        quitButton.Object.SetActive(false);
    }

    /// <summary>Shows which ranks are searched: equal ranks at first, all ranks from the second call on.</summary>
    internal void DisplayWaitingForPlayers()
    {
        timeTakenLoc.Set(LocIDs.Matchmaking_Waiting);
        searchScopeText.Set(hasSearchedEqualRanks ? LocIDs.Matchmaking_AmongAll : LocIDs.Matchmaking_AmongEquals);
        hasSearchedEqualRanks = true;
    }

    void EnterCardGameMode()
    {
        timeTakenLoc.Set(LocIDs.Matchmaking_Entering);
        ResetTriggers();
    }

    void ResetTriggers()
    {
        if (session is null)
            return;
        session.OnMatchReadyToStart -= DisplayMatchReadyToStart;
        session.OnWaitingForPlayers -= DisplayWaitingForPlayers;
        session.OnMatchStart -= EnterCardGameMode;
        session = null;
    }
}
