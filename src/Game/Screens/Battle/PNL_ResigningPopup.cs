/*
 * Asks the player to confirm giving up the match and carries out the answer. Both answers end in
 * CloseResigningPopup, which resets the state that PNL_GameplayUI consults when the window is
 * about to close. Resigning first logs the event, then ends the match here or asks the master
 * client to do so.
 */
using Korvu.Analytics;
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Realtime;
using Quorvell.Events;
using Event = Korvu.Analytics.AnalyticsEventNames;
using Parameter = Korvu.Analytics.AnalyticsParameterNames;

namespace Korvu.Game.Screens.Battle;

public sealed class PNL_ResigningPopup : UIPanel
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_ResigningPopup>(CardGame_UIPanelIds.ResigningPopup, static panel =>
        {
            var popup = panel.AddContentRoot(new(860, 590));
            RectTransform.Of(popup).AnchoredPosition = new(0, -70);
            var frame = popup.AddFrame();
            frame.Area.Fill();
            frame.AddBeggingKorvu();
            var titleBand = frame.Object.AddTitleOnBand(LocIDs.PauseMenu_Forfeit, Palette.Red).ParentArea;
            // Anchored to the frame's top edge, the band runs from 44 to 140 units below it, and
            // the label's area starts at 138.
            titleBand.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 46, bottom: -140, right: 46, top: 44);
            frame.Object.AddLabel(LocIDs.PauseMenu_JokeForfeit, TextStyle.PopupText).Area.Fill(left: Theme.Margin,
                bottom: 56, right: Theme.Margin, top: 138);
            var buttons = frame.Object.AddButtonRow();
            buttons.AddButton(LocIDs.Popup_No, Tone.Plum, panel.CloseResigningPopup).WithShortcut(Key.Escape);
            buttons.AddButton(LocIDs.PauseMenu_Forfeit, Tone.Red, panel.PlayerResigned);
        });

    /// <summary>
    /// Set by PNL_GameplayUI after the popup opens, when the player tried to close the window.
    /// </summary>
    internal bool QuitsAfterResigning { get; set; }

    public void PlayerResigned()
    {
        // Logged before the match is ended. The level is 0 if the core data is missing.
        AnalyticsService.LogEvent(Event.matchForfeitsTotal,
            (Parameter.gameModeType, GameplayService.matchmakingService.MatchType.ToString()),
            (Parameter.playerLevel, GameplayService.PlayerData.CoreData?.playerExperienceData.playerLevel ?? 0));
        // Only a match that may be left without defeat ends locally. Otherwise a message goes to
        // the master client, with ID 0 if there is no current player.
        if (GameplayService.Instance is { CanLeaveWithoutDefeat: true } gameplayService)
            gameplayService.EndGameWithoutRewards();
        else
            GameNetworkClient.Instance?.RaiseNetworkEvent(actorID: null, NetworkProtocol.ServerPlayerResign,
                ReceiverGroup.MasterClient,
                new PlayerResignMessage { photonId = GameplayService.gameState.currentPlayer?.photonID ?? 0 }
                    .SeralizeData());
        EventManager.Fire(this, new Au_PlayerResigned());
        // Must come before CloseResigningPopup, which resets the flag.
        if (QuitsAfterResigning)
            World.Quit();
        CloseResigningPopup();
        UIPanelService.GetPanel<PNL_GameplayUI>().UI_HideMenu();
    }

    public void CloseResigningPopup()
    {
        // Lets the next attempt to close the window ask again.
        if (GameplayService.gameplayUIManager is { } screen)
            screen.ResignPopupOpen = false;
        QuitsAfterResigning = false;
        UIPanelService.Hide(PanelId);
        EventManager.Fire(this, new Au_Out());
    }
}
