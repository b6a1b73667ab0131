/*
 * Marks shop, decks, battle, armory and quests with alert badges; on enable it clears all five and
 * leaves the shop badge showing a 1.
 */
namespace Korvu.Game.Screens.MainMenu;

/// <summary>Currently unused. The game has a <see cref="PNL_NavBar"/> instead.</summary>
public sealed class UI_NavBar : Component
{
    internal UILocLabelTextMesh zozoveCountText = null!, shopAlertsText = null!, decksAlertsText = null!,
        battleAlertsText = null!,
        armoryAlertsText = null!, questsAlertsText = null!;

    public void UI_OpenShop() { }

    public void UI_OpenDecks() { }

    public void UI_OpenBattle() { }

    public void UI_OpenArmory() { }

    public void UI_OpenQuests() { }

    protected override void OnEnable()
    {
        // Each badge is the parent object of its text, so the labels must be assigned and parented
        // before the component is enabled.
        foreach (var alertsText in (ReadOnlySpan<UILocLabelTextMesh>)
            [shopAlertsText, decksAlertsText, battleAlertsText, armoryAlertsText, questsAlertsText])
            alertsText.Object.Parent!.SetActive(false);
        shopAlertsText.Object.Parent!.SetActive(true);
        shopAlertsText.SetTextDirectly("1");
    }
}
