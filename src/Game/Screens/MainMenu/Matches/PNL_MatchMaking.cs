using Korvu.Game.Battle.Network;

namespace Korvu.Game.Screens.MainMenu;

public sealed partial class PNL_MatchMaking : UIPanel_Popup
{
    UILocLabelBase timeTakenLoc = null!, searchScopeText = null!;
    Button quitButton = null!;
    IMatchmakingSession? session;

    /// <summary>The first search is among equals, and later searches are among all players.</summary>
    bool hasStartedSearch;

    public void InitialiseForSession(IMatchmakingSession _session)
    {
        ResetTriggers();
        session = _session;
        session.OnMatchReadyToStart += DisplayMatchReadyToStart;
        session.OnWaitingForPlayers += DisplayWaitingForPlayers;
        session.OnMatchStart += EnterCardGameMode;
    }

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
        hasStartedSearch = false;
    }

    internal void DisplayMatchReadyToStart()
    {
        timeTakenLoc.Set(session is { IsRoomCreater: true } ? LocIDs.Matchmaking_Starting : LocIDs.Matchmaking_Found);
        searchScopeText.SetTextDirectly("");
        quitButton.Object.SetActive(false);
    }

    internal void DisplayWaitingForPlayers()
    {
        timeTakenLoc.Set(LocIDs.Matchmaking_Waiting);
        searchScopeText.Set(hasStartedSearch ? LocIDs.Matchmaking_AmongAll : LocIDs.Matchmaking_AmongEquals);
        hasStartedSearch = true;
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
