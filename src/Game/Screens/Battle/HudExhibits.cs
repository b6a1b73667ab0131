using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.PlayerData;
using Korvu.Game.Screens.Battle.Before;
using Korvu.Game.Screens.Battle.Previews;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Screens.Flow;
using Korvu.Game.UI;
using Korvu.Records.Content;
using static Korvu.Gameplay.TurnHistoryManager;
using static Korvu.Gameplay.TurnHistoryManager.ActionType;

namespace Korvu.Game.Screens.Battle;

/// <summary>The HUD in its states, without a match below it.</summary>
static class HudExhibits
{
    [Exhibit("Gameplay")]
    static void Hud(Room room) => Open(room);

    [Exhibit("hud-pause")]
    static void Pause(Room room) => Open(room).UI_MenuButton();

    [Exhibit("hud-card")]
    static void Card(Room room)
    {
        var preview = Preview<UI_RuntimeCardPreviewManager>(room);
        var card = new PlayerInfo(GameplayService.gameState.environment, new Nobody()).CreateRuntimeCard(new(50, false))!;
        Show();
        // In a match it is gone before anybody can change the language.
        CardRenderer.Instance.ReRenderAction += Show;

        void Show()
        {
            if (preview.IsAlive())
                preview.SetRuntimeCardData(card);
        }
    }

    [Exhibit("hud-power")]
    static void Power(Room room) => Preview<UI_RuntimePowerPreviewManager>(room).SetRuntimePowerData(AbilityService.instance.CreateRuntimePower((int)KorvPower.AncientInstincts));

    [Exhibit("hud-history")]
    static void History(Room room)
    {
        var history = Open(room).Object.GetInChildren<UI_TurnHistoryManager>(includeInactive: true)!;
        history.Object.SetActive(true);
        var (looks, match) = (GameTables.Shipped.KorvuLooks.korvuLocalData, new GameState(GameplayService.gameState.environment));
        match.players[1] = new(match.environment, new Nobody(1)) { playerName = "Nala", korvuData = looks[1] };
        match.players[2] = new(match.environment, new Nobody(2, isMine: false))
        {
            playerName = "Sable#12", korvuData = looks[2], korvPower = AbilityService.instance.CreateRuntimePower((int)KorvPower.AncientInstincts),
        };
        CardID dummy = new(3, false), puppy = new(128, false);
        history.Show(match,
        [
            new(1, true, [new(PlayHandCard, dummy, NoCard, false)]),
            new(2, false,
            [
                new(PlayHandCard, puppy, NoCard, false) { targets = { new(1, dummy, 1), new(1, NoCard) } },
                new(PlayHandCard, new(435, false), NoCard, false) { targets = { new(1, dummy, 1), new(1, puppy, 2), new(1, new(40, false), 3), new(1, new(7, false), 4) } },
                new(AttackBoardCreature, NoCard, NoCard, true),
            ]),
            new(1, true, [new(MoveToGraveyard, dummy, NoCard, false), new(AttackKorvu, puppy, NoCard, false)]),
        ]);
    }

    [Exhibit("hud-line-broken")]
    static void LineBroken(Room room)
    {
        Open(room);
        new MatchPanels().ShowBrokenLine(BrokenLine.Opponents);
    }

    [Exhibit("hud-emotes")]
    static void Emotes(Room room) => Open(room).Object.GetInChildren<EmoteManager>(includeInactive: true)!.UI_OpenEmotePanel();

    [Exhibit("PreBattle")]
    static void Versus(Room room)
    {
        var looks = GameTables.Shipped.KorvuLooks.korvuLocalData;
        ((PNL_PreBattle)room.Panels.Show(CardGame_UIPanelIds.PreBattle)).Introduce("Nala", looks[1], "Otto", looks[2], GameModeType.Ranked);
    }

    [Exhibit("HandSelection")]
    static void Hand(Room room)
    {
        var looks = GameTables.Shipped.KorvuLooks.korvuLocalData;
        var panel = (PNL_HandSelection)room.Panels.Show(CardGame_UIPanelIds.HandSelection);
        panel.Begin([new(3, false), new(128, false), new(38, true), new(72, false), new(5, false)], looks[1], looks[2]);
        foreach (var card in panel.Object.AllInChildren<DeckBuilding_Card_Selectable>().Take(2))
            card.OnTap();
    }

    sealed record Nobody(int viewID = 1, bool isHuman = true, bool isMine = true) : INetworkedPlayer;

    static T Preview<T>(Room room) where T : UI_RuntimePreviewManager
    {
        var preview = Open(room).Object.GetInChildren<T>(includeInactive: true)!;
        preview.Object.SetActive(true);
        preview.WaitForTap(static () => { });
        return preview;
    }

    static PNL_GameplayUI Open(Room room)
    {
        var hud = (PNL_GameplayUI)room.Panels.Show(CardGame_UIPanelIds.Gameplay);
        hud.ShowSample();
        return hud;
    }
}
