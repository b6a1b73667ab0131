using Korvu.Analytics;
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Realtime;
using Quorvell.Events;
using Event = Korvu.Analytics.AnalyticsEventNames;
using Parameter = Korvu.Analytics.AnalyticsParameterNames;

namespace Korvu.Game.Screens.Battle;

/// <summary>Asks whether the player really wants to give up the match.</summary>
public sealed class PNL_ResigningPopup : UIPanel
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_ResigningPopup>(CardGame_UIPanelIds.ResigningPopup, static panel =>
        {
            // The popup is large enough to cover the menu from which it was opened.
            var popupArea = panel.AddPopupArea(new(860, 590));
            RectTransform.Of(popupArea).AnchoredPosition = new(0, -70);
            var frame = popupArea.AddFrame();
            frame.Area.Fill();
            frame.AddBeggingCharacter();
            frame.Object.AddTitleBand(LocIDs.PauseMenu_Forfeit, Palette.Red).Background.FillPart(new(0, 1),
                Vector2.One, 46, -140, 46, 44);
            frame.Object.AddLabel(LocIDs.PauseMenu_JokeForfeit,
                TextStyle.PopupText).Area.Fill(Theme.Margin, 56, Theme.Margin, 138);
            var buttons = frame.Object.AddButtonRow();
            buttons.AddButton(LocIDs.Popup_No, Tone.Plum, panel.CloseResigningPopup).WithShortcut(Key.Escape);
            buttons.AddButton(LocIDs.PauseMenu_Forfeit, Tone.Red, panel.PlayerResigned);
        });

    /// <summary>
    /// Whether the game closes when the player gives up. This is the case after an attempt to close the window.
    /// </summary>
    internal bool ClosesGame { get; set; }

    public void PlayerResigned()
    {
        AnalyticsService.LogEvent(Event.matchForfeitsTotal,
            (Parameter.gameModeType, GameplayService.matchmakingService.MatchType.ToString()),
            (Parameter.playerLevel, GameplayService.Account.CoreData?.playerExperienceData.playerLevel ?? 0));
        if (GameplayService.Instance is { CanLeaveWithoutDefeat: true } match)
            match.EndGameWithoutRewards();
        else
            GameNetworkClient.Instance?.RaiseNetworkEvent(null, NetworkProtocol.ServerPlayerResign,
                ReceiverGroup.MasterClient,
                new PlayerResignMessage { photonId = GameplayService.gameState.currentPlayer?.photonID ?? 0 }
                    .SeralizeData());
        EventManager.Fire(this, new Au_PlayerResigned());
        if (ClosesGame)
            World.Quit();
        CloseResigningPopup();
        UIPanelService.GetPanel<PNL_GameplayUI>().UI_HideMenu();
    }

    public void CloseResigningPopup()
    {
        if (GameplayService.gameplayUIManager is { } screen)
            screen.ResignPopupOpen = false;
        ClosesGame = false;
        UIPanelService.Hide(PanelId);
        EventManager.Fire(this, new Au_Out());
    }
}
