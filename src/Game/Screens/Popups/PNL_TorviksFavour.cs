/*
 * Presents a new card back and holds the popup open for a short time so that it isn't dismissed by
 * accident. Opening it records that it has been shown and starts a timer. Until the timer ends,
 * the OK button and its keys lead to UI_TryClose, which does nothing.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Decks;
using Quorvell.Data;

namespace Korvu.Game.Screens.Popups;

/// <summary>Shows the player a new card back: "Torvik's Favour".</summary>
public sealed class PNL_TorviksFavour : UIPanel_Popup
{
    const int CardBackId = 13;

    /// <summary>
    /// In seconds, counted from the moment the popup is shown.
    /// </summary>
    public int delayBeforeAllowingClose = 3;
    bool allowClose;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_TorviksFavour>(Hub_UIPanelIds.TorviksFavourReward, static panel =>
        {
            var sheet = panel.AddContentRoot(new(900, 420))
                .AddPainting(new PaperSheet(Palette.Cream)
                {
                    CornerRadius = 18, OutlineWidth = 7, ShadowSize = 30,
                }, "Note");
            sheet.Area.Fill();
            panel.PopupTitle = sheet.Object.AddTitleOnBand(LocIDs.CardBackID_13, Palette.Amber);
            panel.PopupTitle.Object.Parent!.Get<Engine.Canvases.RectTransform>()!
                .SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 110, bottom: -50, right: 110, top: -44);
            sheet.Object.AddCutoutPicture("torvik").Area.Place(new(0.5f, 0.5f), new(-170, 6), new(280, 280),
                pivot: new(0.5f));
            var cardBack = sheet.Object.AddPainting(new CardBackArt(CardBackId), "Card back");
            cardBack.Area.Place(new(0.5f, 0.5f), new(170, 6), new(176, 246), pivot: new(0.5f));
            cardBack.Object.LocalAngles = new(0, 0, -7);
            sheet.Object.AddButton(LocIDs.Confirm_Ok, Tone.Gold, panel.UI_TryClose).WithShortcut(Key.Enter)
                .WithShortcut(Key.Escape)
                .Area.Place(new(0.5f, 0), new(0, -8), new(280, Theme.ButtonHeight), pivot: new(0.5f));
        });

    /// <summary>
    /// A press that comes too early is dropped, not remembered: the player has to press again after
    /// the delay.
    /// </summary>
    public void UI_TryClose()
    {
        if (allowClose)
            UI_ClosePopup_Cancel();
    }

    protected override void OnShowCalled()
    {
        // Written on opening rather than on closing, so the reward counts as shown even if the
        // player quits before pressing OK.
        KeyedPlayerPrefs.Instance.WriteKey(AIMastersService.shownTorviksFavorplayerPrefKey, true);
        StartRoutine(AllowCloseAfterDelay());
        base.OnShowCalled();
    }

    IEnumerator AllowCloseAfterDelay()
    {
        yield return Wait.Seconds(delayBeforeAllowingClose);
        allowClose = true;
    }
}
