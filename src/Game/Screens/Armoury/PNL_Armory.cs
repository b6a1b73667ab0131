/*
 * Responds to presses on the armoury's niches and keeps the badge with the number of unopened
 * packs up to date. Each press goes through HandlePress, which ignores it while buttonPressed is
 * set, and otherwise sets the flag, logs the press and runs the action. The flag is cleared when a
 * popup closes, when the lore question is answered, when the timer runs out or when the panel is
 * enabled again.
 */
using Korvu.Analytics;
using Korvu.Audio;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Popups;
using Quorvell.Events;

namespace Korvu.Game.Screens.Armoury;

/// <summary>The menu that leads to the cards, the unopened packs, the disciplines and the stories.</summary>
public sealed partial class PNL_Armory : UIPanel
{
    /// <summary>
    /// Ends the lock for actions that don't clear it themselves, such as ShowComingSoon.
    /// </summary>
    const float ButtonLockSeconds = 3;

    /// <summary>
    /// Stays empty if the variable is not set; a press on the lore niche then shows the coming soon
    /// message.
    /// </summary>
    public string lorePageUrl = System.Environment.GetEnvironmentVariable("KORVU_STORIES") ?? "";

    /// <summary>While this is true, button presses are ignored.</summary>
    public bool buttonPressed;

    UILocLabelTextMesh packCountText = null!;
    Routine? unlockRoutine;

    public void OnCardsButtonPressed() =>
        HandlePress("Armory_Cards", () => OpenPopup(Hub_UIPanelIds.Armory_CardsOverlay));

    public void OnCardPacksButtonPressed() =>
        HandlePress("Armory_CardPacks", () => OpenPopup(Hub_UIPanelIds.Armory_PackSelection));

    public void OnDisciplinesButtonPressed() =>
        HandlePress("Armory_Disciplines", () => OpenPopup(Hub_UIPanelIds.Armory_DisciplineView));

    public void OnLoreButtonPressed() =>
        HandlePress("Armory_Lore_ShowPopup", lorePageUrl.Length == 0 ? ShowComingSoon : AskToOpenLorePage);

    void AskToOpenLorePage() => UIPanelService.GetPopup<PNL_YesNoPopup>(General_UIPanelIds.YesNo).Show(
        LocIDs.LoreBook_ExternalLink, LocIDs.LoreBook_Redirect, yesButtonPressed: () =>
        {
            AnalyticsService.LogButtonPressed("Armory_Lore_Confirm");
            buttonPressed = false;
            if (!WebPage.Open(lorePageUrl))
                ShowComingSoon();
        }, noButtonPressed: () => buttonPressed = false,
        yesButtonID: LocIDs.LoreBook_LetsGo, noButtonID: LocIDs.LoreBook_Stay).Forget();

    void ShowComingSoon() => UIPanelService.GetPanel<PNL_Alert>().ShowAlert(LocIDs.Popup_ComingSoon);

    protected override void OnEnable()
    {
        EventManager.Fire(this, new Au_OpenPNLArmory());
        buttonPressed = false;
        World.Audio.Stop(Creatures.UI_MainMenu_KorvuPatController.PatSound);
        ShowPackCount();
    }

    void HandlePress(string buttonName, Action action)
    {
        if (buttonPressed)
            return;
        buttonPressed = true;
        // Without this, the timer of an earlier press could end the new lock too soon. If a popup
        // closes after one second and another press follows at once, the old timer has only two
        // seconds left.
        unlockRoutine?.Stop();
        unlockRoutine = StartRoutine(UnlockAfterDelay());
        AnalyticsService.LogButtonPressed(buttonName);
        action();

        IEnumerator UnlockAfterDelay()
        {
            yield return Wait.Seconds(ButtonLockSeconds);
            buttonPressed = false;
        }
    }

    void OpenPopup(PanelID popupId)
    {
        UIPanelService.GetPanel(popupId).ShowPopup(_onClosed: _ =>
        {
            buttonPressed = false;
            ShowPackCount();
        });
        // The popups show the bar again in their own back button handlers.
        UIPanelService.SetNavBarVisible(false);
        EventManager.Fire(this, new Au_ArmouryTabCards());
    }

    void ShowPackCount()
    {
        var count = CardPackService.instance.Count;
        packCountText.SetTextDirectly($"{count}");
        // The parent is the badge, so its disc disappears together with the number.
        packCountText.Object.Parent!.SetActive(count > 0);
    }
}
