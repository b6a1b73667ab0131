using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.Flow;
using Korvu.Realtime;
using Quorvell.Events;

namespace Korvu.Game.Screens.Popups;

/// <summary>
/// Offers another match against the same opponent, and waits for the opponent's answer. Currently unused, because every
/// match leads back to the menus.
/// </summary>
public sealed class PNL_RematchPopup : UIPanel
{
    UILocLabelTextMesh playerScore = null!, opponentScore = null!, waitingText = null!;
    SceneObject WaitingForPlayerGroup = null!, rematchGroup = null!;
    bool ButtonPressed;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_RematchPopup>(CardGame_UIPanelIds.RematchPopup, static panel =>
        {
            var board = panel.AddPopupArea(new(1000, 440)).AddFrame();
            board.Area.Fill();
            board.AddCharacterBehind("rival", 0, 330);
            board.Object.AddTitleBand(LocIDs.Popup_Rematch, Palette.Red).Background.FillPart(new(0, 1),
                Vector2.One, 46, -140, 46, 44);

            panel.playerScore = AddScore(0.28f, LocIDs.Popup_Rematch_Wins, Tone.Green);
            panel.opponentScore = AddScore(0.72f, LocIDs.Popup_Rematch_Losses, Tone.Red);
            var buttons = panel.rematchGroup = board.Object.AddButtonRow();
            buttons.AddButton(LocIDs.Popup_No, Tone.Plum, panel.NoRematch).WithShortcut(Key.Escape);
            buttons.AddButton(LocIDs.Popup_Yes, Tone.Green, panel.YesRematch).WithShortcut(Key.Enter);
            var waitingBoard = board.Object.AddBoard(Palette.Pine);
            waitingBoard.Area.FillPart(Vector2.Zero, new(1, 0), 60, -34, 60, -58);
            panel.WaitingForPlayerGroup = waitingBoard.Object;
            panel.waitingText = waitingBoard.Object.AddLabel(0, TextStyle.Caption);
            panel.waitingText.Area.Fill(28, 6, 28, 6);

            UILocLabelTextMesh AddScore(float x, LocID name, Tone tone)
            {
                var disc = board.Object.AddDisc(tone);
                disc.Area.Place(new(x, 0), new(0, 210), new(148, 148), new(0.5f));
                board.Object.AddLabel(name, TextStyle.Body).Area.Place(new(x, 0), new(0, 104), new(380, 56), new(0.5f));
                return disc.Object.AddText("0", TextStyle.Number with { Size = 96 });
            }
        });

    static RealtimeClient Client => NetworkingService.Client;

    protected override void OnTurnOn()
    {
        ButtonPressed = false;
        WaitingForPlayerGroup.SetActive(false);
        rematchGroup.SetActive(true);
        if (MasterServerManager.Instance is not { } referee)
            return;
        referee.GetMatchRecord();
        foreach (var entry in referee.record?.allRecords ?? [])
            (entry.viewID == Client.LocalPlayer?.ActorNumber ? playerScore : opponentScore)
                .SetTextDirectly($"{entry.wins}");
    }

    public void YesRematch()
    {
        var message = new RematchReadyMessage { playerActorId = Client.LocalPlayer?.ActorNumber ?? 0 };
        Client.SendEvent(NetworkProtocol.RematchReadyUp, message.SeralizeData(), ReceiverGroup.Others);
        ShowStatus(LocIDs.Popup_Rematch_Waiting);
        EventManager.Fire(this, new Au_WaitingForRematch());
        StartRoutine(WaitForOpponent());
        EventManager.Fire(this, new Au_YesRematch());
    }

    public void NoRematch()
    {
        if (ButtonPressed)
            return;
        ButtonPressed = true;
        GameplayService.networkingService.GameFinished();
        GameFSM.FSM.ChangeState("Hub");
        EventManager.Fire(this, new Au_NoRematch());
    }

    IEnumerator WaitForOpponent()
    {
        while (GameNetworkClient.Instance is not { opponentRematchReady: true } && Client.Room?.Players.Length == 2)
            yield return null;
        if (Client.Room?.Players.Length is not 2)
        {
            ShowStatus(LocIDs.Popup_Rematch_Declined);
            yield return Wait.Seconds(2);
            NoRematch();
            yield break;
        }
        ShowStatus(LocIDs.Popup_Rematch_Creating);
        yield return Wait.Seconds(1);
        FSM_CardGame.FSM.ChangeState("Loading");
    }

    internal void ShowStatus(LocID status)
    {
        WaitingForPlayerGroup.SetActive(true);
        rematchGroup.SetActive(false);
        waitingText.Set(status);
    }
}
