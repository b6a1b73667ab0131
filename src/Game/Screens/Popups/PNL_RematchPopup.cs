using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.Flow;
using Korvu.Realtime;
using Quorvell.Events;

namespace Korvu.Game.Screens.Popups;

/// <summary>Offers another match against the same opponent, and waits for the opponent's answer.</summary>
public sealed class PNL_RematchPopup : UIPanel
{
    UILocLabelTextMesh title = null!, playerScore = null!, opponentScore = null!, waitingText = null!;
    SceneObject WaitingForPlayerGroup = null!, rematchGroup = null!;
    Button cancelButton = null!;
    bool ButtonPressed;

    public static UIPanelReference Template =>
        UIPanelReference.Of<PNL_RematchPopup>(CardGame_UIPanelIds.RematchPopup, static panel =>
        {
            var board = panel.Stand(new(1000, 440)).AddFrame();
            board.Area.Fill();
            board.AddOnlooker("rival", 0, 330);
            panel.title = board.Object.AddBand(LocIDs.Popup_Rematch, Dyes.Red);
            panel.title.Sign.Between(new(0, 1), Vector2.One, 46, -140, 46, 44);

            panel.playerScore = AddScore(0.28f, LocIDs.Popup_Rematch_Wins, Tone.Green);
            panel.opponentScore = AddScore(0.72f, LocIDs.Popup_Rematch_Losses, Tone.Red);
            var keys = panel.rematchGroup = board.Object.AddButtonRow();
            keys.AddButton(LocIDs.Popup_No, Tone.Plum, panel.NoRematch).On(Key.Escape);
            keys.AddButton(LocIDs.Popup_Yes, Tone.Green, panel.YesRematch).On(Key.Enter);
            var waiting = board.Object.AddBoard(Dyes.Pine);
            waiting.Area.Between(Vector2.Zero, new(1, 0), 60, -34, 60, -58);
            panel.WaitingForPlayerGroup = waiting.Object;
            panel.waitingText = waiting.Object.AddLabel(0, TypeStyle.Caption);
            panel.waitingText.TextMesh.WordWrap = false;
            // The opponent may never answer.
            panel.cancelButton = waiting.Object.AddButton(LocIDs.Popup_Cancel, Tone.Plum, panel.NoRematch)
                .On(Key.Escape);
            panel.cancelButton.Area.Between(new(1, 0), Vector2.One, -262, 10, 10, 8);

            UILocLabelTextMesh AddScore(float x, LocID name, Tone tone)
            {
                var disc = board.Object.AddDisc(tone);
                disc.Area.At(new(x, 0), new(0, 210), new(148, 148), new(0.5f));
                board.Object.AddLabel(name, TypeStyle.Body).Area.At(new(x, 0), new(0, 104), new(380, 56), new(0.5f));
                return disc.Object.AddText("0", TypeStyle.Number with { Size = 96 });
            }
        });

    static RealtimeClient Client => NetworkingService.Client;

    protected override void OnTurnOn()
    {
        ButtonPressed = false;
        WaitingForPlayerGroup.SetActive(false);
        rematchGroup.SetActive(true);
        title.Set(LocIDs.Popup_Rematch);
        if (MasterServerManager.Instance is not { } referee)
            return;
        referee.GetMatchRecord();
        foreach (var entry in referee.record?.allRecords ?? [])
            (entry.viewID == Client.LocalPlayer?.ActorNumber ? playerScore
                : opponentScore).SetTextDirectly($"{entry.wins}");
    }

    public void YesRematch()
    {
        var message = new RematchReadyMessage { playerActorId = Client.LocalPlayer?.ActorNumber ?? 0 };
        Client.Raise(NetworkProtocol.RematchReadyUp, message.SeralizeData(), ReceiverGroup.Others);
        ShowWaiting(LocIDs.Popup_Rematch_Waiting, canCancel: true);
        EventManager.Fire(this, new Au_WaitingForRematch());
        StartRoutine(WaitForOpponent());
        EventManager.Fire(this, new Au_YesRematch());
    }

    public void NoRematch()
    {
        if (ButtonPressed)
            return;
        ButtonPressed = true;
        UIPanelService.Hide(PanelId);
        FSM_CardGame.ReturnToHub();
        EventManager.Fire(this, new Au_NoRematch());
    }

    /// <summary>Tells a player who has not decided yet that the opponent wants a rematch, or has left.</summary>
    protected override void Update()
    {
        if (GameNetworkClient.Instance is { opponentRematchReady: true }
            && title.AssignedLocID != LocIDs.Popup_Rematch_Wanted)
            ShowOpponentsWish();
        if (ButtonPressed || !rematchGroup.IsActiveSelf || Client is not { Room.Players.Length: 1 })
            return;
        StartRoutine(LeaveAlone());
    }

    IEnumerator LeaveAlone()
    {
        ShowWaiting(LocIDs.Popup_Rematch_Declined);
        yield return Wait.Seconds(2);
        NoRematch();
    }

    IEnumerator WaitForOpponent()
    {
        while (GameNetworkClient.Instance is not { opponentRematchReady: true } && Client.Room?.Players.Length == 2)
            yield return null;
        if (Client.Room?.Players.Length is not 2)
        {
            yield return LeaveAlone();
            yield break;
        }
        ShowWaiting(LocIDs.Popup_Rematch_Creating);
        yield return Wait.Seconds(1);
        if (ButtonPressed)
            yield break;
        FSM_CardGame.FSM.ChangeState("Loading");
    }

    internal void ShowOpponentsWish() => title.Set(LocIDs.Popup_Rematch_Wanted);

    internal void ShowWaiting(LocID reason, bool canCancel = false)
    {
        cancelButton.Object.SetActive(canCancel);
        waitingText.Area.Fill(28, 6, canCancel ? 280 : 28, 6);
        WaitingForPlayerGroup.SetActive(true);
        rematchGroup.SetActive(false);
        waitingText.Set(reason);
    }
}
