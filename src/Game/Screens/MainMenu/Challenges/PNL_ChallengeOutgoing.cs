using Korvu.Engine.Inputs;
using Korvu.Game.Battle.Network;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Shows the state of the player's challenge to a friend.</summary>
public sealed class PNL_ChallengeOutgoing : ChallengePopup
{
    UILocLabelTextMesh messageBody = null!;
    Button exitButton = null!;
    PrivateMatchmakingSession? session;
    bool isOver, hasFinalMessage, isRefused;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_ChallengeOutgoing>(Hub_UIPanelIds.Matchmaking_ChallengeOutgoing, static panel =>
        {
            var board = panel.AddPopupArea(new(900, 420))
                .AddFrame(LocIDs.Matchmaking_FriendlyBattle, out _, Palette.Rose);
            board.Area.Fill();
            board.AddCharacterBehind("postman", 0, 330);
            panel.messageBody = board.Object.AddLabel(0, TextStyle.PopupText);
            panel.messageBody.Area.Fill(Theme.Margin, 70, Theme.Margin, 70);
            panel.exitButton = board.Object.AddButton(LocIDs.Popup_Cancel, Tone.Plum, panel.UI_ClosePanel)
                .WithShortcut(Key.Escape);
            panel.exitButton.Area.Place(new(0.5f, 0), new(0, 4), new(360, Theme.RowHeight), new(0.5f));
        });

    public void InitialiseForSession(PrivateMatchmakingSession _session)
    {
        session = _session;
        isOver = hasFinalMessage = isRefused = false;
        session.OnInviteAccepted += () => ShowText(LocIDs.Matchmaking_InviteAccepted, canCancel: false);
        session.OnInviteDeclined += () => ShowRefusal(LocIDs.Matchmaking_InviteDeclined);
        session.OnInviteRefused += ShowRefusal;
        session.OnInviteReceived += () => messageBody.Set(LocIDs.Matchmaking_Received);
        session.OnWaitingForPlayers += DisplayChallengeSent;
        session.OnMatchStart += DisplayStartingMatch;
        session.OnSessionStopped += EndChallenge;
    }

    public void UI_ClosePanel()
    {
        ShowFinalMessage(LocIDs.Matchmaking_InviteCancelled);
        session?.CancelSession();
    }

    protected override void OnShowCalled()
    {
        base.OnShowCalled();
        ShowText(LocIDs.Matchmaking_InviteSending, canCancel: false);
        // The challenge may already have ended, for example because there is no connection.
        if (isOver)
            EndChallenge();
    }

    void DisplayChallengeSent()
    {
        ShowText(LocIDs.Matchmaking_InviteSent, canCancel: true);
    }

    void DisplayStartingMatch()
    {
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.ChallengeFriends, 1);
        messageBody.Set(LocIDs.Matchmaking_Starting);
    }

    void EndChallenge()
    {
        isOver = true;
        if (!hasFinalMessage)
            messageBody.Set(LocIDs.Social_ErrorMessage_RequestFailed);
        // A refusal surprises the player, so its message stays longer.
        Close(isRefused ? 3.5f : 1);
    }

    void ShowRefusal(LocID text)
    {
        isRefused = true;
        ShowFinalMessage(text);
    }

    void ShowFinalMessage(LocID text)
    {
        hasFinalMessage = true;
        ShowText(text, canCancel: false);
    }

    void ShowText(LocID text, bool canCancel)
    {
        exitButton.Object.SetActive(canCancel);
        messageBody.Set(text, [session?.invitee ?? ""]);
    }
}
