/*
 * Renders a battle through an Arena and saves the pictures, with checks placed between the
 * captures. The longest test leads one arena through the Show helpers in a fixed order, and they
 * share its cards, so each helper starts from the table that the one before it left. Capturing
 * frames and advancing the arena let time pass, which is why the checks of callbacks and positions
 * follow a capture. One test uses a bare World instead, to count the copies in an effect pool.
 */
using Korvu.Engine.Tweens;
using Korvu.Environment;
using Korvu.FX;

namespace Korvu.Board.Tests;

/// <summary>Saves pictures of a battle for people to look at, and checks that everything can be shown.</summary>
public sealed class BattlePictures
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
        // The cast gives the collection expression a target type, which foreach does not supply.
        // The elements are then treated as Component to reach their positions.
        foreach (var view in (IEnumerable<object>)[.. Arena.Own.HandCards, .. Arena.Own.BoardCards,
            .. Arena.Enemy.BoardCards])
        {
            // Viewport coordinates run from 0 to 1 across the picture, so a value outside this
            // range is out of sight. The position of the card is tested, not its edges.
            var seen = camera.WorldToViewport(((Component)view).Object.Position);
            Assert.InRange(seen.X, 0, 1);
            Assert.InRange(seen.Y, 0, 1);
        }
    }

    [Fact]
    public void Every_arena_can_be_drawn()
    {
        using var arena = new Arena();
        foreach (var place in ArenaTemplates.Settings.environments)
        {
            arena.MoveTo(place.Name);
            arena.Save($"arena-{place.Name}");
        }
    }

    [Fact]
    public void All_animations_of_a_battle_can_be_drawn()
    {
        using var arena = new Arena();
        arena.Save("battle");
        // The helpers pick fighters by index. ShowEntrance therefore removes the fighter it adds,
        // and ShowFight takes away the enemy at index 4, which leaves index 3 for ShowPowers.
        // ShowEffects moves and hides fighters, so it comes after the others.
        ShowEntrance(arena);
        ShowDraws(arena);
        ShowFight(arena);
        ShowPowers(arena);
        ShowEffects(arena);
        DefeatAnimation.Show(Arena.Screen.playerPlinthTarget, Arena.Screen.opponentPlinthTarget);
        arena.CreateFilmStrip(4).Capture(12, 0.15f).Save("end", 640);
    }

    [Fact]
    public void If_all_copies_of_an_effect_are_in_use_the_oldest_is_reused()
    {
        using var world = new World();
        var service = new SceneObject("Effects").Add<FXService>();
        service.InitEssentials();
        // The length of the pool is the number of copies that can be shown at once. One request
        // more forces exactly one reuse.
        var slots = service.pools.Find(pool => pool.fXType == "FX_Spell_Heal")!.objects.Length;
        var owner = new SceneObject("Fighter");
        // The request number serves as the X position, so a copy tells which request placed it
        // last. ToArray emits the effects once; a lazy query would emit them again each time it is
        // read.
        var shown = Enumerable.Range(0, slots + 1)
            .Select(i => service.EmitFX("FX_Spell_Heal", new(i, 0, 0), i == 0 ? owner : null, null, -1)!).ToArray();
        Assert.Equal(slots, shown.Distinct().Count());
        Assert.Same(shown[0], shown[slots]);
        Assert.Equal(slots, shown[0].Position.X);
        Assert.Null(service.EmitFX("FX_Unheard_Of", default, null, null, -1));
    }

    static void ShowEntrance(Arena arena)
    {
        var cards = CardService.instance;
        // Entries without a type or rarity are skipped by the null checks, and First throws if the
        // catalogue has no legendary fighter.
        var legendaryCard = cards.catalogCards.allCatalogDataDictionary.Values.Select(entry => entry.card)
            .First(card => card.cardType?.cardTypeEnum == CardTypesEnum.Fighter
                && cards.GetRequiredUICardData(card.currentId).Rarity?.rarityType == CardRarityEnum.Legendary);
        var card = new RuntimeCard(GameplayService.gameState.environment)
        {
            cardId = legendaryCard.currentId, instanceId = 5000, ownerPlayer = Arena.Own,
        };
        card.SetUp(card.definition.stats, card.definition.keywords);
        Arena.Screen.CreateCreatureFromEffect(card);
        arena.CreateFilmStrip(4).Capture(16, 0.12f).Save("legend", 640);
        // A summoned fighter also needs the sound of its own attack.
        arena.WaitUntil(() => arena.World.Audio.Has($"Attack_{card.setId}_{card.cardId.id}"));
        // The summoned fighter is the last one on the board. Both its list entry and its object
        // have to go, and the others are then rearranged, because the later helpers rely on the
        // board as it was.
        var fighter = (BoardCreature)Arena.Own.BoardCards[^1];
        Arena.Own.BoardCards.Remove(fighter);
        fighter.Object.DestroyNow();
        CardAnimation.RearrageBoard(null, true, true, null, 0, true);
        arena.Advance(1);
    }

    /// <summary>
    /// Draws a card for the player, another one that does not fit into his hand, and one for the opponent.
    /// </summary>
    static void ShowDraws(Arena arena)
    {
        var film = arena.CreateFilmStrip(6);
        // Both cards have the same card ID. The second has markForDeath set before it is shown,
        // which marks it as the one that does not fit into the hand.
        foreach (var (number, isTooMuch) in new[] { (7000, false), (7001, true) })
        {
            var card = Arena.Own.CreateRuntimeCard(new CardID(72, false))!;
            (card.instanceId, card.markForDeath) = (number, isTooMuch);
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
        // The target is at index 4 and its neighbour at index 5, so the enemy needs at least six
        // cards on the board.
        var (attacker, target, hits) =
            ((BoardCreature)Arena.Own.BoardCards[2], (BoardCreature)Arena.Enemy.BoardCards[4], 0);
        CardAnimation.Attacking(attacker, target, () => hits++, null);
        // Twelve frames at 0.1 seconds cover 1.2 seconds, in which the hit callback must have run
        // exactly once.
        arena.CreateFilmStrip(4).Capture(12, 0.1f).Save("attack");
        Assert.Equal(1, hits);

        // The neighbours only close the gap after the fighter has left.
        var neighbour = (BoardCreature)Arena.Enemy.BoardCards[5];
        var place = neighbour.Object.Position.X;
        Arena.Enemy.BoardCards.Remove(target);
        Arena.Screen.MoveToGraveyard(target, isPlayer: false);
        CardAnimation.RearrageBoard(null, false, true, null, 0, true);
        // After 0.7 seconds the neighbour must still be within 0.01 of its old place. After nine
        // more frames, at 1.6 seconds, it must be more than 0.1 away.
        var film = arena.CreateFilmStrip(4).Capture(7, 0.1f);
        Assert.Equal(place, neighbour.Object.Position.X, 0.01f);
        film.Capture(9, 0.1f).Save("death");
        Assert.NotEqual(place, neighbour.Object.Position.X, 0.1f);
    }

    static void ShowPowers(Arena arena)
    {
        KorvPower[] forOwn = [KorvPower.SmokeBomb, KorvPower.FastDevelopment, KorvPower.SwiftHealing,
            KorvPower.QuickStudy, KorvPower.Slapstick, KorvPower.StandGuard];
        KorvPower[] forHero = [KorvPower.AncientInstincts, KorvPower.LickingWounds, KorvPower.Coaching,
            KorvPower.InsiderTrading, KorvPower.RelaxingMoment,
            KorvPower.CyberneticBoost, KorvPower.ButlerService, KorvPower.LifeOfTheParty];
        var effects = new List<KorvPower>();
        // A page holds four powers with six frames each, so every power fills one row of the
        // strip.
        foreach (var (page, powers) in Enum.GetValues<KorvPower>().Chunk(4).Index())
        {
            var film = arena.CreateFilmStrip(6);
            foreach (var id in powers)
            {
                // Powers missing from forOwn are aimed at the enemy. Those in forHero have no
                // target, although the victim's fourth card is filled in all the same.
                var victim = forOwn.Contains(id) ? Arena.Own : Arena.Enemy;
                var target = new Varnkit.TargetData
                {
                    hasTarget = !forHero.Contains(id), targetPhotonID = victim.photonID,
                    cardInstance = victim.BoardCards[3].card!.instanceId,
                };
                PowerAnimations.ActivatePowerAnimation(Arena.Own, AbilityService.instance.CreateRuntimePower((int)id),
                    () => effects.Add(id), target);
                film.Capture(6, 0.2f);
            }
            film.Save($"powers-{page}", 320, new SkiaSharp.SKRectI(0, 40, 1070, 480));
        }
        // Gives pending callbacks time to run. The list is sorted before the comparison, so their
        // order does not matter, but a missing or repeated effect does.
        arena.Advance(2);
        // Each effect must be applied exactly once, no matter which animation is shown.
        Assert.Equal(Enum.GetValues<KorvPower>(), effects.Order());
    }

    /// <summary>Shows each effect on a fighter, in a row of eight frames.</summary>
    static void ShowEffects(Arena arena)
    {
        var fighters = Arena.Own.BoardCards.Concat(Arena.Enemy.BoardCards).OfType<BoardCreature>().ToList();
        // Makes two rows of three places. For example, i = 4 gives X = 1 * 4.2 - 4.2 = 0 and Z =
        // -0.5.
        var places = Enumerable.Range(0, 6)
            .Select(i => new Vector3(i % 3 * 4.2f - 4.2f, 0.1f, i < 3 ? 2.7f : -0.5f)).ToArray();
        foreach (var fighter in fighters.Skip(places.Length))
            fighter.Object.SetActive(false);
        var parts = new SkiaSharp.SKRectI[places.Length];
        for (var i = 0; i < places.Length; i++)
        {
            // Particles and tweens are stopped before the fighter is placed, since a running tween
            // could carry it out of the part of the picture cut out below.
            fighters[i].DeActivateAllParticles();
            fighters[i].StopSleepingParticles();
            fighters[i].Object.KillTweens();
            fighters[i].Object.Position = places[i];
            var (at, reach) = (Finger.PositionOf(fighters[i]), 130);
            parts[i] = new((int)at.X - reach, (int)at.Y - reach, (int)at.X + reach, (int)at.Y + reach);
        }
        foreach (var (page, pools) in FXTemplates.Pools.Chunk(places.Length).Index())
        {
            var film = arena.CreateFilmStrip(8);
            // ToArray matters here too, because the effects are read twice: to move some and to
            // hide them all.
            var effects = pools.Select((pool, i) => FXService.Instance!.EmitFX(pool.fXType, places[i], null, null, -1)!)
                .ToArray();
            foreach (var effect in effects.Where(effect => effect.Name.Contains("Projectile")
                || effect.Name.EndsWith("Fireball")))
                effect.MoveTo(effect.Position + new Vector3(1.5f, 0, 0), 1);
            // The last page may have fewer than six pools, so the parts are cut to the same
            // number.
            film.Capture(8, 0.15f).Save($"effects-{page}", 160, parts[..pools.Length]);
            // The next page uses the same places, so leftover effects would show up in its
            // pictures.
            foreach (var effect in effects)
                effect.SetActive(false);
        }
    }
}
