/*
 * Reports the state of one friend challenge through a single message and a Cancel button.
 * InitialiseForSession ties the popup to a session, and from then on the session's events choose
 * the message and whether the player can still cancel. Three flags carry the outcome between these
 * handlers: whether the challenge is over, whether its end was explained and whether it was a
 * rejection. A reason must be recorded before the session stops, because CloseAfterChallenge
 * otherwise reports a failed request.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Battle.Network;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Shows the state of the player's challenge to a friend.</summary>
public sealed class PNL_ChallengeOutgoing : ChallengePopup
{
    UILocLabelTextMesh messageLabel = null!;
    Button exitButton = null!;
    PrivateMatchmakingSession? session;
    bool isChallengeOver, wasEndReasonGiven, isRejected;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_ChallengeOutgoing>(Hub_UIPanelIds.Matchmaking_ChallengeOutgoing, static panel =>
        {
            var frame = panel.AddContentRoot(new(900, 420))
                .AddFrame(LocIDs.Matchmaking_FriendlyBattle, label: out _, bandColor: Palette.Rose);
            frame.Area.Fill();
            frame.AddCharacterBehind("postman", xFromCenter: 0, height: 330);
            panel.messageLabel = frame.Object.AddLabel(textId: 0, TextStyle.PopupText);
            panel.messageLabel.Area.Fill(left: Theme.Margin, bottom: 70, right: Theme.Margin, top: 70);
            panel.exitButton = frame.Object.AddButton(LocIDs.Popup_Cancel, Tone.Plum, panel.UI_ClosePanel)
                .WithShortcut(Key.Escape);
            panel.exitButton.Area.Place(new(0.5f, 0), new(0, 4), new(360, Theme.ButtonHeight), pivot: new(0.5f));
        });

    /// <summary>
    /// Clears the flags before subscribing, so the outcome of an earlier challenge can't decide how
    /// this one closes.
    /// </summary>
    public void InitialiseForSession(PrivateMatchmakingSession _session)
    {
        session = _session;
        isChallengeOver = wasEndReasonGiven = isRejected = false;
        session.OnInviteAccepted += () => ShowText(LocIDs.Matchmaking_InviteAccepted, canCancel: false);
        session.OnInviteDeclined += () => ShowRejection(LocIDs.Matchmaking_InviteDeclined);
        session.OnInviteImpossible += ShowRejection;
        session.OnInviteReceived += () => messageLabel.Set(LocIDs.Matchmaking_Received);
        session.OnWaitingForPlayers += DisplayChallengeSent;
        session.OnMatchStart += DisplayStartingMatch;
        session.OnSessionStopped += CloseAfterChallenge;
    }

    public void UI_ClosePanel()
    {
        // The reason comes before the cancellation, so that a stop event raised by CancelSession
        // finds wasEndReasonGiven set and leaves the message alone.
        ShowEndReason(LocIDs.Matchmaking_InviteCancelled);
        session?.CancelSession();
    }

    protected override void OnShowCalled()
    {
        base.OnShowCalled();
        ShowText(LocIDs.Matchmaking_InviteSending, canCancel: false);
        // The challenge may have ended before this popup was shown.
        if (isChallengeOver)
            CloseAfterChallenge();
    }

    void DisplayChallengeSent()
    {
        ShowText(LocIDs.Matchmaking_InviteSent, canCancel: true);
    }

    void DisplayStartingMatch()
    {
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.ChallengeFriends, 1);
        messageLabel.Set(LocIDs.Matchmaking_Starting);
    }

    /// <summary>
    /// Runs when the session stops, and again from OnShowCalled if that happened before the popup
    /// was shown.
    /// </summary>
    void CloseAfterChallenge()
    {
        isChallengeOver = true;
        if (!wasEndReasonGiven)
            messageLabel.Set(LocIDs.Social_ErrorMessage_RequestFailed);
        // A rejection stays readable for 3.5 seconds; other endings, such as the player's own
        // cancellation, close after 1 second.
        Close(afterSeconds: isRejected ? 3.5f : 1);
    }

    void ShowRejection(LocID text)
    {
        isRejected = true;
        ShowEndReason(text);
    }

    void ShowEndReason(LocID text)
    {
        wasEndReasonGiven = true;
        ShowText(text, canCancel: false);
    }

    void ShowText(LocID text, bool canCancel)
    {
        exitButton.Object.SetActive(canCancel);
        // The invitee's name is the text's only argument, and it is empty while there is no
        // session.
        messageLabel.Set(text, [session?.invitee ?? ""]);
    }
}
