/*
 * Shows one of four faces that lie on the same board: the question, accepted, declined or
 * cancelled. InitialiseForSession ties the panel to a PrivateMatchmakingSession, and OnShowCalled
 * brings back the question face. An answer, or the session's OnOtherUserCancelled, then turns to
 * another face through TurnTo. The answer itself does not close the panel here; Close does so when
 * the session raises OnSessionStopped, after a pause of ReadingTime.
 */
using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;
using Korvu.Engine.Tweens;
using Korvu.Game.Battle.Network;
using Korvu.Game.UI;
using Korvu.Game.UI.Labels;
using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Widgets;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>A friend's challenge, to be taken or not.</summary>
public sealed class PNL_ChallengeIncoming : UIPanel
{
    const float ReadingTime = 1, FadeTime = 0.1f;

    CanvasGroup ChallengedGroup = null!, AcceptedGroup = null!, DeclinedGroup = null!, ChallengeCancelledGroup = null!;
    Button acceptButton = null!, declineButton = null!, selectDeckButton = null!;
    UILocLabelTextMesh nameLabel = null!, cancelledLabel = null!;
    PrivateMatchmakingSession? session;
    bool closing;

    public static UIPanelReference Template => UIPanelReference.Of<PNL_ChallengeIncoming>(Hub_UIPanelIds.Matchmaking_ChallengeIncoming, static panel =>
    {
        var board = panel.Stand(new(960, 540)).AddFrame(LocIDs.Matchmaking_ChallengeIncoming, out _, Dyes.Red);
        board.Area.Fill();
        board.AddOnlooker("rival", 0, 350);
        panel.ChallengedGroup = AddFace(board.Object);
        var face = panel.ChallengedGroup.Object;
        panel.nameLabel = face.AddText("", TypeStyle.Title);
        panel.nameLabel.Area.Between(new(0, 1), Vector2.One, Look.Margin, -170, Look.Margin, 80);
        face.AddLabel(LocIDs.Matchmaking_ChallengeDoYouAccept, TypeStyle.Story).Area.Between(new(0, 1), Vector2.One, Look.Margin, -250, Look.Margin, 170);
        panel.selectDeckButton = face.AddButton(LocIDs.Matchmaking_SelectDeck, Tone.Blue, panel.UI_SelectDeckButtonPressed);
        panel.selectDeckButton.Area.At(new(0.5f, 0), new(0, 76), new(520, Look.RowHeight), new(0.5f, 0));
        var keys = face.AddButtonRow();
        panel.declineButton = keys.AddButton(LocIDs.Social_Decline, Tone.Plum, panel.UI_DeclineChallenge).On(Key.Escape);
        panel.acceptButton = keys.AddButton(LocIDs.Social_Accept, Tone.Green, panel.UI_AcceptChallenge).On(Key.Enter);
        panel.AcceptedGroup = AddFace(board.Object);
        panel.AcceptedGroup.Object.AddLabel(LocIDs.Matchmaking_Starting, TypeStyle.Story).Area.Fill(Look.Margin, 50, Look.Margin, 70);
        panel.DeclinedGroup = AddFace(board.Object);
        panel.DeclinedGroup.Object.AddLabel(LocIDs.Matchmaking_AfterDeclining, TypeStyle.Story).Area.Fill(Look.Margin, 50, Look.Margin, 70);
        panel.ChallengeCancelledGroup = AddFace(board.Object);
        panel.cancelledLabel = panel.ChallengeCancelledGroup.Object.AddLabel(LocIDs.Matchmaking_OtherUserCancelled, TypeStyle.Story);
        panel.cancelledLabel.Area.Fill(Look.Margin, 50, Look.Margin, 70);
    });

    /// <summary>
    /// Needs the labels that Template builds. ChallengeCancelled can rely on session being set
    /// because its handler is attached here, after the assignment.
    /// </summary>
    public void InitialiseForSession(PrivateMatchmakingSession _session)
    {
        session = _session;
        nameLabel.SetTextDirectly(session.GetChallengerName());
        session.OnSessionStopped += Close;
        session.OnOtherUserCancelled += ChallengeCancelled;
    }

    public void UI_AcceptChallenge()
    {
        // Without a session no message goes out, but the face still turns.
        session?.SendAcceptedMessage();
        TurnTo(AcceptedGroup);
    }

    public void UI_DeclineChallenge()
    {
        session?.SendDeclinedMessage();
        TurnTo(DeclinedGroup);
    }

    /// <summary>
    /// Leaves the question face and its answer buttons as they are, so the challenge can still be
    /// answered afterwards.
    /// </summary>
    public void UI_SelectDeckButtonPressed() => DeckChoice.Ask(UIPanelService);

    protected override void OnShowCalled()
    {
        // Undoes what an earlier answer left behind. Running fades are stopped before alpha is
        // set, as they would go on changing it.
        foreach (var group in (ReadOnlySpan<CanvasGroup>)[ChallengedGroup, AcceptedGroup, DeclinedGroup, ChallengeCancelledGroup])
        {
            group.Object.KillTweens();
            group.Alpha = group == ChallengedGroup ? 1 : 0;
            group.Object.SetActive(group == ChallengedGroup);
        }
        (acceptButton.Interactable, declineButton.Interactable) = (true, true);
    }

    static CanvasGroup AddFace(SceneObject board)
    {
        var face = board.AddArea("Face");
        face.Fill();
        return face.Object.Add<CanvasGroup>();
    }

    void ChallengeCancelled()
    {
        cancelledLabel.SetSubstituteStrings([session!.GetChallengerName()]);
        TurnTo(ChallengeCancelledGroup);
    }

    /// <summary>
    /// Both answer buttons are blocked first, so that no second answer can be given during the fade
    /// of 0.1 seconds. The question face is deactivated when its fade ends; done earlier, it would
    /// vanish at once.
    /// </summary>
    void TurnTo(CanvasGroup face)
    {
        (acceptButton.Interactable, declineButton.Interactable) = (false, false);
        face.Object.SetActive(true);
        face.FadeTo(1, FadeTime);
        ChallengedGroup.FadeTo(0, FadeTime).Then(() => ChallengedGroup.Object.SetActive(false));
    }

    void Close()
    {
        // A second stop signal during the wait is ignored, so one closing routine runs at a time.
        if (closing)
            return;
        closing = true;
        StartRoutine(CloseInTime());
    }

    IEnumerator CloseInTime()
    {
        yield return Wait.Seconds(ReadingTime);
        UI_ClosePopup_Cancel();
        // Cleared after closing so that a later session can close the panel again.
        closing = false;
    }
}
