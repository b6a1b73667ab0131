using Korvu.Analytics;
using Korvu.Audio;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Popups;
using Quorvell.Events;

namespace Korvu.Game.Screens.Armoury;

/// <summary>The menu that leads to the cards, the unopened packs, the disciplines and the stories.</summary>
public sealed partial class PNL_Armory : UIPanel
{
    const float ButtonLockSeconds = 3;

    /// <summary>The address of the web page with the stories. Empty if there is no such page.</summary>
    public string lorePageUrl = System.Environment.GetEnvironmentVariable("KORVU_STORIES") ?? "";

    /// <summary>Whether a button was pressed a moment ago. Further presses are then ignored.</summary>
    public bool buttonPressed;

    UILocLabelTextMesh packCountBadge = null!;
    Routine? unlockRoutine;

    public void OnCardsButtonPressed() => HandlePress("Armory_Cards", () => Open(Hub_UIPanelIds.Armory_CardsOverlay));

    public void OnCardPacksButtonPressed() =>
        HandlePress("Armory_CardPacks", () => Open(Hub_UIPanelIds.Armory_PackSelection));

    public void OnDisciplinesButtonPressed() =>
        HandlePress("Armory_Disciplines", () => Open(Hub_UIPanelIds.Armory_DisciplineView));

    public void OnLoreButtonPressed() =>
        HandlePress("Armory_Lore_ShowPopup", lorePageUrl.Length == 0 ? ShowComingSoon : AskToOpenLorePage);

    void AskToOpenLorePage() => UIPanelService.GetPopup<PNL_YesNoPopup>(General_UIPanelIds.YesNo).Show(
        LocIDs.LoreBook_ExternalLink, LocIDs.LoreBook_Redirect, () =>
        {
            AnalyticsService.LogButtonPressed("Armory_Lore_Confirm");
            buttonPressed = false;
            if (!WebPage.Open(lorePageUrl))
                ShowComingSoon();
        }, () => buttonPressed = false, yesButtonID: LocIDs.LoreBook_LetsGo, noButtonID: LocIDs.LoreBook_Stay).Forget();

    void ShowComingSoon() => UIPanelService.GetPanel<PNL_Alert>().ShowAlert(LocIDs.Popup_ComingSoon);

    protected override void OnEnable()
    {
        EventManager.Fire(this, new Au_OpenPNLArmory());
        buttonPressed = false;
        World.Audio.Stop("Kavomari_PetLoopStart");
        ShowPackCount();
    }

    void HandlePress(string buttonName, Action open)
    {
        if (buttonPressed)
            return;
        buttonPressed = true;
        unlockRoutine?.Stop();
        unlockRoutine = StartRoutine(UnlockAfterDelay());
        AnalyticsService.LogButtonPressed(buttonName);
        open();

        IEnumerator UnlockAfterDelay()
        {
            yield return Wait.Seconds(ButtonLockSeconds);
            buttonPressed = false;
        }
    }

    void Open(PanelID popup)
    {
        UIPanelService.GetPanel(popup).ShowPopup(_ =>
        {
            buttonPressed = false;
            ShowPackCount();
        });
        UIPanelService.SetNavBarVisible(false);
        EventManager.Fire(this, new Au_ArmouryTabCards());
    }

    void ShowPackCount()
    {
        var count = CardPackService.instance.Count;
        packCountBadge.SetTextDirectly($"{count}");
        packCountBadge.Object.Parent!.SetActive(count > 0);
    }
}
