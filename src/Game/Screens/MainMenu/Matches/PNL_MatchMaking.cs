/*
 * Shows how the search for an opponent proceeds and lets the player cancel it.
 * InitialiseForSession attaches three handlers to a session's events, and these change the labels
 * and the button. ResetTriggers detaches them and forgets the session; it runs on a new session,
 * on cancelling and at the match start, so the popup listens to at most one session.
 */
using Korvu.Game.Battle.Network;

namespace Korvu.Game.Screens.MainMenu;

public sealed partial class PNL_MatchMaking : UIPanel_Popup
{
    UILocLabelBase timeTakenLoc = null!, possibleOpponentsText = null!;
    Button quitButton = null!;
    IMatchmakingSession? session;

    /// <summary>After a search among equals, later searches also include stronger and weaker players.</summary>
    bool hasSearchedAmongEquals;

    public void InitialiseForSession(IMatchmakingSession _session)
    {
        // Must come before the field is overwritten, because the handlers can only be detached
        // from a session that is still known.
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
        possibleOpponentsText.SetTextDirectly("");
        hasSearchedAmongEquals = false;
    }

    internal void DisplayMatchReadyToStart()
    {
        // A null session does not match the pattern either and gives the "found" text.
        timeTakenLoc.Set(session is { IsRoomCreater: true } ? LocIDs.Matchmaking_Starting : LocIDs.Matchmaking_Found);
        possibleOpponentsText.SetTextDirectly("");
        quitButton.Object.SetActive(false);
    }

    internal void DisplayWaitingForPlayers()
    {
        timeTakenLoc.Set(LocIDs.Matchmaking_Waiting);
        // The flag is read before it is set: the first wait shows AmongEquals, later ones
        // AmongAll, until OnTurnOn clears it.
        possibleOpponentsText.Set(hasSearchedAmongEquals ? LocIDs.Matchmaking_AmongAll
            : LocIDs.Matchmaking_AmongEquals);
        hasSearchedAmongEquals = true;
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
