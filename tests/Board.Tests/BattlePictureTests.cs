using Korvu.Engine.Tweens;
using Korvu.Environment;
using Korvu.FX;

namespace Korvu.Board.Tests;

/// <summary>Saves pictures of a battle for people to look at, and checks that everything can be shown.</summary>
public sealed class BattlePictureTests
{
    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 720)]
    [InlineData(1920, 1080)]
    [InlineData(2340, 1080)]
    public void A_full_table_fits_every_window(int width, int height)
    {
        using var arena = new Arena("terrace", width, height);
        arena.Save($"arena-{width}x{height}");
        var camera = EnvironmentManager.Instance!.environmentCamera!;
        foreach (var view in (IEnumerable<object>)[.. Arena.Player.HandCards, .. Arena.Player.BoardCards,
            .. Arena.Opponent.BoardCards])
        {
            var viewportPosition = camera.WorldToViewport(((Component)view).Object.Position);
            Assert.InRange(viewportPosition.X, 0, 1);
            Assert.InRange(viewportPosition.Y, 0, 1);
        }
    }

    [Fact]
    public void Every_arena_can_be_drawn()
    {
        using var arena = new Arena();
        foreach (var template in ArenaTemplates.Settings.environments)
        {
            arena.MoveTo(template.Name);
            arena.Save($"arena-{template.Name}");
        }
    }

    [Fact]
    public void All_animations_of_a_battle_can_be_drawn()
    {
        using var arena = new Arena();
        arena.Save("battle");
        ShowLegendaryFighter(arena);
        ShowDrawnCards(arena);
        ShowFight(arena);
        ShowPowers(arena);
        ShowVisualEffects(arena);
        DefeatAnimation.Show(Arena.Screen.playerPlinthTarget, Arena.Screen.opponentPlinthTarget);
        arena.CreateFilmStrip(4).Capture(12, 0.15f).Save("end", 640);
    }

    [Fact]
    public void If_all_objects_of_a_visual_effect_are_in_use_the_oldest_is_reused()
    {
        using var world = new World();
        var service = new SceneObject("Effects").Add<FXService>();
        service.InitEssentials();
        var objectCount = service.pools.Find(pool => pool.fXType == "FX_Spell_Heal")!.objects.Length;
        var owner = new SceneObject("Fighter");
        var effects = Enumerable.Range(0, objectCount + 1)
            .Select(i => service.EmitFX("FX_Spell_Heal", new(i, 0, 0), i == 0 ? owner : null, null, -1)!).ToArray();
        Assert.Equal(objectCount, effects.Distinct().Count());
        Assert.Same(effects[0], effects[objectCount]);
        Assert.Equal(objectCount, effects[0].Position.X);
    }

    [Fact]
    public void An_unknown_visual_effect_is_ignored()
    {
        using var world = new World();
        var service = new SceneObject("Effects").Add<FXService>();
        service.InitEssentials();
        Assert.Null(service.EmitFX("FX_Unheard_Of", default, null, null, -1));
    }

    static void ShowLegendaryFighter(Arena arena)
    {
        var cards = CardService.instance;
        var legendaryCard = cards.catalogCards.allCatalogDataDictionary.Values.Select(entry => entry.card)
            .First(card => card.cardType?.cardTypeEnum == CardTypesEnum.Fighter
                && cards.GetRequiredUICardData(card.currentId).Rarity?.rarityType == CardRarityEnum.Legendary);
        var card = new RuntimeCard(GameplayService.gameState.environment)
        {
            cardId = legendaryCard.currentId, instanceId = 5000, ownerPlayer = Arena.Player,
        };
        card.SetUp(card.definition.stats, card.definition.keywords);
        Arena.Screen.CreateCreatureFromEffect(card);
        arena.CreateFilmStrip(4).Capture(16, 0.12f).Save("legend", 640);
        // Summoning a fighter also loads its attack sound.
        arena.WaitInRealTime(() => arena.World.Audio.Has($"Attack_{card.setId}_{card.cardId.id}"));
        var fighter = (BoardCreature)Arena.Player.BoardCards[^1];
        Arena.Player.BoardCards.Remove(fighter);
        fighter.Object.DestroyNow();
        CardAnimation.RearrageBoard(null, true, true, null, 0, true);
        arena.Advance(1);
    }

    /// <summary>
    /// Shows how the player draws a card, then one that does not fit into the hand, and how the opponent draws one.
    /// </summary>
    static void ShowDrawnCards(Arena arena)
    {
        var film = arena.CreateFilmStrip(6);
        foreach (var (instanceId, isHandFull) in new[] { (7000, false), (7001, true) })
        {
            var card = Arena.Player.CreateRuntimeCard(new CardID(72, false))!;
            (card.instanceId, card.markForDeath) = (instanceId, isHandFull);
            Arena.Screen.AddCardToHand(card);
            CardAnimation.RearrangeHand(true);
            film.Capture(18, 0.1f);
            arena.Advance(1);
        }
        Arena.Screen.AddCardToOpponentHand();
        CardAnimation.RearrangeHand(false);
        film.Capture(6, 0.1f).Save("draws", 384);
    }

    static void ShowFight(Arena arena)
    {
        var (attacker, target, hitCount) =
            ((BoardCreature)Arena.Player.BoardCards[2], (BoardCreature)Arena.Opponent.BoardCards[4], 0);
        CardAnimation.Attacking(attacker, target, () => hitCount++, null);
        arena.CreateFilmStrip(4).Capture(12, 0.1f).Save("attack");
        Assert.Equal(1, hitCount);

        // The next fighter in the row must not move before the defeated one has left.
        var neighbour = (BoardCreature)Arena.Opponent.BoardCards[5];
        var neighbourX = neighbour.Object.Position.X;
        Arena.Opponent.BoardCards.Remove(target);
        Arena.Screen.MoveToGraveyard(target, isPlayer: false);
        CardAnimation.RearrageBoard(null, false, true, null, 0, true);
        var film = arena.CreateFilmStrip(4).Capture(7, 0.1f);
        Assert.Equal(neighbourX, neighbour.Object.Position.X, 0.01f);
        film.Capture(9, 0.1f).Save("death");
        Assert.NotEqual(neighbourX, neighbour.Object.Position.X, 0.1f);
    }

    static void ShowPowers(Arena arena)
    {
        KorvPower[] powersForOwnFighters = [KorvPower.SmokeBomb, KorvPower.FastDevelopment, KorvPower.SwiftHealing,
            KorvPower.QuickStudy, KorvPower.Slapstick, KorvPower.StandGuard];
        KorvPower[] powersWithoutTarget = [KorvPower.AncientInstincts, KorvPower.LickingWounds, KorvPower.Coaching,
            KorvPower.InsiderTrading, KorvPower.RelaxingMoment,
            KorvPower.CyberneticBoost, KorvPower.ButlerService, KorvPower.LifeOfTheParty];
        var appliedPowers = new List<KorvPower>();
        foreach (var (page, powers) in Enum.GetValues<KorvPower>().Chunk(4).Index())
        {
            var film = arena.CreateFilmStrip(6);
            foreach (var power in powers)
            {
                var targetPlayer = powersForOwnFighters.Contains(power) ? Arena.Player : Arena.Opponent;
                var target = new Varnkit.TargetData
                {
                    hasTarget = !powersWithoutTarget.Contains(power), targetPhotonID = targetPlayer.photonID,
                    cardInstance = targetPlayer.BoardCards[3].card!.instanceId,
                };
                PowerAnimations.ActivatePowerAnimation(Arena.Player,
                    AbilityService.instance.CreateRuntimePower((int)power), () => appliedPowers.Add(power), target);
                film.Capture(6, 0.2f);
            }
            film.Save($"powers-{page}", 320, new SkiaSharp.SKRectI(0, 40, 1070, 480));
        }
        arena.Advance(2);
        // Each animation must apply its power exactly once.
        Assert.Equal(Enum.GetValues<KorvPower>(), appliedPowers.Order());
    }

    /// <summary>Saves eight frames of each visual effect, shown on a fighter.</summary>
    static void ShowVisualEffects(Arena arena)
    {
        var fighters = Arena.Player.BoardCards.Concat(Arena.Opponent.BoardCards).OfType<BoardCreature>().ToList();
        var positions = Enumerable.Range(0, 6)
            .Select(i => new Vector3(i % 3 * 4.2f - 4.2f, 0.1f, i < 3 ? 2.7f : -0.5f)).ToArray();
        foreach (var fighter in fighters.Skip(positions.Length))
            fighter.Object.SetActive(false);
        var pictureAreas = new SkiaSharp.SKRectI[positions.Length];
        for (var i = 0; i < positions.Length; i++)
        {
            fighters[i].DeActivateAllParticles();
            fighters[i].StopSleepingParticles();
            fighters[i].Object.KillTweens();
            fighters[i].Object.Position = positions[i];
            var (center, radius) = (Finger.PositionOf(fighters[i]), 130);
            pictureAreas[i] = new((int)center.X - radius, (int)center.Y - radius, (int)center.X + radius,
                (int)center.Y + radius);
        }
        foreach (var (page, pools) in FXTemplates.Pools.Chunk(positions.Length).Index())
        {
            var film = arena.CreateFilmStrip(8);
            var effects = pools.Select((pool, i) =>
                FXService.Instance!.EmitFX(pool.fXType, positions[i], null, null, -1)!).ToArray();
            foreach (var effect in effects.Where(effect => effect.Name.Contains("Projectile")
                || effect.Name.EndsWith("Fireball")))
                effect.MoveTo(effect.Position + new Vector3(1.5f, 0, 0), 1);
            film.Capture(8, 0.15f).Save($"effects-{page}", 160, pictureAreas[..pools.Length]);
            foreach (var effect in effects)
                effect.SetActive(false);
        }
    }
}
