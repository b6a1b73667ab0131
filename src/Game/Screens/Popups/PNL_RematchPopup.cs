/*
 * Shows both players' wins after a match and settles whether they play again. OnTurnOn resets the
 * buttons and fills in the scores. YesRematch tells the other client and starts WaitForOpponent,
 * which watches the room until the opponent is ready or gone. The routine then either moves the
 * card game to its loading state or goes through NoRematch, which ends the game and returns to the
 * hub.
 */
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.Flow;
using Korvu.Realtime;
using Quorvell.Events;

namespace Korvu.Game.Screens.Popups;

/// <summary>Currently unused: every match leads back to the menus.</summary>
public sealed class PNL_RematchPopup : UIPanel
{
    UILocLabelTextMesh playerScore = null!, opponentScore = null!, waitingText = null!;
    SceneObject WaitingForPlayerGroup = null!, rematchGroup = null!;
    bool ButtonPressed;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_RematchPopup>(CardGame_UIPanelIds.RematchPopup, static panel =>
        {
            var frame = panel.AddContentRoot(new(1000, 440)).AddFrame();
            frame.Area.Fill();
            frame.AddCharacterBehind("rival", xFromCenter: 0, height: 330);
            var titleBand = frame.Object.AddTitleOnBand(LocIDs.Popup_Rematch, Palette.Red).ParentArea;
            titleBand.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 46, bottom: -140, right: 46, top: 44);

            panel.playerScore = AddScore(0.28f, LocIDs.Popup_Rematch_Wins, Tone.Green);
            panel.opponentScore = AddScore(0.72f, LocIDs.Popup_Rematch_Losses, Tone.Red);
            var buttons = panel.rematchGroup = frame.Object.AddButtonRow();
            buttons.AddButton(LocIDs.Popup_No, Tone.Plum, panel.NoRematch).WithShortcut(Key.Escape);
            buttons.AddButton(LocIDs.Popup_Yes, Tone.Green, panel.YesRematch).WithShortcut(Key.Enter);
            var waitingBoard = frame.Object.AddWoodBoard(Palette.Pine);
            waitingBoard.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 60, bottom: -34, right: 60, top: -58);
            panel.WaitingForPlayerGroup = waitingBoard.Object;
            panel.waitingText = waitingBoard.Object.AddLabel(textId: 0, TextStyle.Caption);
            panel.waitingText.Area.Fill(left: 28, bottom: 6, right: 28, top: 6);

            // Builds one score column around anchorX, with the label below the disc, and returns
            // the number so that OnTurnOn can set it.
            UILocLabelTextMesh AddScore(float anchorX, LocID labelTextId, Tone tone)
            {
                var disc = frame.Object.AddDisc(tone);
                disc.Area.Place(new(anchorX, 0), new(0, 210), new(148, 148), pivot: new(0.5f));
                frame.Object.AddLabel(labelTextId, TextStyle.Body)
                    .Area.Place(new(anchorX, 0), new(0, 104), new(380, 56), pivot: new(0.5f));
                return disc.Object.AddText("0", TextStyle.Number with { Size = 96 });
            }
        });

    static RealtimeClient Client => NetworkingService.Client;

    protected override void OnTurnOn()
    {
        // The panel can be turned on again after an earlier answer, so the guard and both groups
        // go back to their starting state.
        ButtonPressed = false;
        WaitingForPlayerGroup.SetActive(false);
        rematchGroup.SetActive(true);
        if (MasterServerManager.Instance is not { } referee)
            return;
        referee.GetMatchRecord();
        // The record with the local actor number goes to the player's score and any other to the
        // opponent's. If the local player is actor 2, records of 3 wins for actor 1 and 1 win for
        // actor 2 show 1 under wins and 3 under losses. Without a record the scores stay as they
        // are.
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

    /// <summary>
    /// Reached from the No button and from WaitForOpponent. ButtonPressed makes sure that the game
    /// is finished and the state changed only once.
    /// </summary>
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
        // Checks once per frame. A missing GameNetworkClient counts as not ready, and a missing
        // room ends the wait because null is not equal to 2.
        while (GameNetworkClient.Instance is not { opponentRematchReady: true } && Client.Room?.Players.Length == 2)
            yield return null;
        // The room is tested before readiness, so an opponent who agreed and then left still
        // counts as having declined.
        if (Client.Room?.Players.Length is not 2)
        {
            ShowStatus(LocIDs.Popup_Rematch_Declined);
            // Leaves the message readable for two seconds before NoRematch switches to the hub.
            yield return Wait.Seconds(2);
            NoRematch();
            yield break;
        }
        ShowStatus(LocIDs.Popup_Rematch_Creating);
        yield return Wait.Seconds(1);
        FSM_CardGame.FSM.ChangeState("Loading");
    }

    /// <summary>
    /// Swaps the buttons for the waiting board, so no answer can be clicked while a status is
    /// shown. OnTurnOn swaps them back.
    /// </summary>
    internal void ShowStatus(LocID status)
    {
        WaitingForPlayerGroup.SetActive(true);
        rematchGroup.SetActive(false);
        waitingText.Set(status);
    }
}
