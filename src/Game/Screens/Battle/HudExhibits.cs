using Korvu.Game.Battle.Match;
using Korvu.Game.Screens.Battle.Before;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Showroom;
using Korvu.Game.UI;
using Korvu.Records.Content;

namespace Korvu.Game.Screens.Battle;

/// <summary>The HUD in its states, without a match below it.</summary>
static class HudExhibits
{
    [Exhibit("hud")]
    static void Hud(Room room) => Open(room).ShowSample();

    [Exhibit("hud-pause")]
    static void Pause(Room room) => Open(room).UI_MenuButton();

    [Exhibit("versus")]
    static void Versus(Room room)
    {
        var looks = GameTables.Shipped.KorvuLooks.korvuLocalData;
        ((PNL_PreBattle)room.Panels.Show(CardGame_UIPanelIds.PreBattle)).Introduce("Nala", looks[1], "Otto", looks[2], GameModeType.Ranked);
    }

    [Exhibit("hand")]
    static void Hand(Room room)
    {
        new SceneObject("Settings").Add<SettingsManager>();
        var looks = GameTables.Shipped.KorvuLooks.korvuLocalData;
        var panel = (PNL_HandSelection)room.Panels.Show(CardGame_UIPanelIds.HandSelection);
        panel.Begin([new(3, false), new(128, false), new(38, true), new(72, false), new(5, false)], looks[1], looks[2]);
        foreach (var card in panel.Object.AllInChildren<DeckBuilding_Card_Selectable>().Take(2))
            card.OnTap();
    }

    static PNL_GameplayUI Open(Room room) => (PNL_GameplayUI)room.Panels.Show(CardGame_UIPanelIds.Gameplay);
}
