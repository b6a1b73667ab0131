using System.Numerics;
using Korvu.Engine.Scenes;
using Korvu.Engine.Tweens;
using Korvu.Engine.Windows;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.PlayerData;
using Korvu.Gameplay;
using static Korvu.Records.GameEnums;

namespace Korvu.Benchmarks;

/// <summary>A battle with seven fighters a side, at 1280 x 720, in which nobody does anything.</summary>
public sealed class DrawBattle : IBenchmark
{
    public string Run()
    {
        using var world = new World();
        using var window = new GameWindow(world);
        Exhibits.All["battle"](new Room(world));
        for (var i = 0; i < 1200 && !GameplayService.gameState.gameStarted; i++)
            window.Step(1 / 30f);
        AddFighters(GameplayService.gameState.currentPlayer!);
        // What enters has arrived, and every picture is painted.
        for (var i = 0; i < 300; i++)
            window.Step(1 / 30f);
        window.Save(Path.Combine(AppContext.BaseDirectory, "battle.png"));
        world.Clock.Scale = 0;
        return FrameMeter.Measure(window);
    }

    static void AddFighters(PlayerInfo player)
    {
        var screen = GameplayService.gameplayUIManager!;
        var cards = CardService.instance.catalogCards.allCatalogDataDictionary.Values
            .Where(entry => entry.card.cardType?.cardTypeEnum == CardTypesEnum.Fighter).Where(entry => !entry.card.currentId.isGold).Take(14).ToArray();
        for (var i = 0; i < cards.Length; i++)
        {
            var card = new RuntimeCard(GameplayService.gameState.environment) { cardId = cards[i].card.currentId, instanceId = 1000 + i, ownerPlayer = player };
            card.SetUp(card.definition.stats, card.definition.keywords);
            var fighter = screen.AddCreatureToPlayerBoard(card, screen.playerSpellPivot).Object;
            fighter.KillTweens();
            fighter.Position = new Vector3((i % 7 - 3) * 1.65f, 0.1f, i < 7 ? -0.4f : 1.9f);
        }
        player.BoardCards.Clear();
    }
}
