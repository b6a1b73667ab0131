/*
 * Saves battles as pictures and film strips, and asserts what can be checked without looking at
 * them. The large battle test runs its Show methods one after another on the same match, so each
 * works on the board that the previous one left. They start an animation, capture frames while it
 * runs, and then check callbacks or positions. The two tests of the effect service need only an
 * empty world.
 */
using Korvu.Engine.Tweens;
using Korvu.Environment;
using Korvu.FX;

namespace Korvu.Board.Tests;

/// <summary>Saves pictures of battles, so that people can look at them.</summary>
public sealed class BattlePictureTests
{
    /// <summary>
    /// The sizes range from 4:3 (1024x768) to the much wider 19.5:9 (2340x1080).
    /// </summary>
    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 720)]
    [InlineData(1920, 1080)]
    [InlineData(2340, 1080)]
    public void All_cards_are_inside_the_window(int width, int height)
    {
        using var match = new TestMatch("terrace", width, height);
        match.Save($"arena-{width}x{height}");
        var camera = EnvironmentManager.Instance!.environmentCamera!;
        // The lists hold different types, so they are joined as objects and cast to Component
        // below. The opponent's hand is not checked.
        foreach (var view in (IEnumerable<object>)[.. TestMatch.Player.HandCards, .. TestMatch.Player.BoardCards,
            .. TestMatch.Opponent.BoardCards])
        {
            // Viewport coordinates run from 0 to 1 across the window, whatever its size in pixels.
            var viewportPosition = camera.WorldToViewport(((Component)view).Object.Position);
            Assert.InRange(viewportPosition.X, 0, 1);
            Assert.InRange(viewportPosition.Y, 0, 1);
        }
    }

    [Fact]
    public void Every_arena_can_be_drawn()
    {
        using var match = new TestMatch();
        foreach (var template in ArenaTemplates.Settings.environments)
        {
            match.MoveTo(template.Name);
            match.Save($"arena-{template.Name}");
        }
    }

    [Fact]
    public void A_battle_is_drawn_and_its_attacks_and_powers_take_effect_once()
    {
        using var match = new TestMatch();
        match.Save("battle");
        ShowLegendaryFighter(match);
        ShowDrawnCards(match);
        ShowFight(match);
        ShowPowers(match);
        // Comes after the fight and the powers, because it hides some fighters and moves others
        // from their places.
        ShowVisualEffects(match);
        MatchEndAnimation.Show(TestMatch.Screen.playerPlinthTarget, TestMatch.Screen.opponentPlinthTarget);
        match.CreateFilmStrip(columnCount: 4).Capture(12, intervalSeconds: 0.15f).Save("end", frameWidth: 640);
    }

    [Fact]
    public void If_all_copies_of_a_visual_effect_are_in_use_the_oldest_is_reused()
    {
        using var world = new World();
        var service = new SceneObject("Effects").Add<FXService>();
        service.InitEssentials();
        // Taken from the pool itself, so the test still fills it exactly if its size changes.
        var copyCount = service.pools.Find(pool => pool.fXType == "FX_Spell_Heal")!.objects.Length;
        SceneObject ShowEffect(float x, SceneObject? parent = null) =>
            service.EmitFX("FX_Spell_Heal", new(x, 0, 0), parent, _rotation: null, _aliveTime: -1)!;

        // This copy starts with a parent and is later requested without one, so its reuse also
        // covers a change of parent.
        var oldestEffect = ShowEffect(x: 0, parent: new SceneObject("Fighter"));
        var otherEffects = Enumerable.Range(1, copyCount - 1).Select(x => ShowEffect(x)).ToArray();
        // Only distinct copies prove that none was reused while free ones remained. A pool of 5
        // gives x = 0 to 4 here, and the next request must return the copy from x = 0.
        Assert.Equal(copyCount, otherEffects.Append(oldestEffect).Distinct().Count());
        Assert.Same(oldestEffect, ShowEffect(x: 100));
        Assert.Equal(100, oldestEffect.Position.X);
    }

    [Fact]
    public void An_unknown_visual_effect_is_ignored()
    {
        using var world = new World();
        var service = new SceneObject("Effects").Add<FXService>();
        service.InitEssentials();
        Assert.Null(service.EmitFX("FX_Unheard_Of", default, _transform: null, _rotation: null, _aliveTime: -1));
    }

    static void ShowLegendaryFighter(TestMatch match)
    {
        var cards = CardService.instance;
        var legendaryCard = cards.catalogCards.allCatalogDataDictionary.Values.Select(entry => entry.card)
            .First(card => card.cardType?.cardTypeEnum == CardTypesEnum.Fighter
                && cards.GetRequiredUICardData(card.currentId).Rarity?.rarityType == CardRarityEnum.Legendary);
        var card = new RuntimeCard(GameplayService.gameState.environment)
        {
            cardId = legendaryCard.currentId, instanceId = 5000, ownerPlayer = TestMatch.Player,
        };
        card.SetUp(card.definition.stats, card.definition.keywords);
        TestMatch.Screen.CreateCreatureFromEffect(card);
        match.CreateFilmStrip(columnCount: 4).Capture(16, intervalSeconds: 0.12f).Save("legend", frameWidth: 640);
        // Showing the fighter must also load the sound of its attack.
        match.WaitInRealTime(() => match.World.Audio.Has($"Attack_{card.setId}_{card.cardId.id}"));
        // The new fighter is the last on the board. It is removed from both the list and the
        // scene, and the gap is closed, so that the next steps find the earlier line-up.
        var fighter = (BoardCreature)TestMatch.Player.BoardCards[^1];
        TestMatch.Player.BoardCards.Remove(fighter);
        fighter.Object.DestroyNow();
        CardAnimation.RearrageBoard(_onCompleteCallback: null, _isBottom: true, _waitForOtherAnimations: true,
            _newCard: null, _mouseX: 0, updatePlacementIndexes: true);
        match.Advance(1);
    }

    static void ShowDrawnCards(TestMatch match)
    {
        // One film collects all three draws: 18, 18 and 6 frames make seven rows of six.
        var film = match.CreateFilmStrip(columnCount: 6);
        foreach (var (instanceId, isHandFull) in new[] { (7000, false), (7001, true) })
        {
            var card = TestMatch.Player.CreateRuntimeCard(new CardID(72, _isGold: false))!;
            card.instanceId = instanceId;
            // With a full hand, a drawn card goes straight to the graveyard.
            card.markForDeath = isHandFull;
            TestMatch.Screen.AddCardToHand(card);
            CardAnimation.RearrangeHand(isBottom: true);
            film.Capture(18, intervalSeconds: 0.1f);
            match.Advance(1);
        }
        TestMatch.Screen.AddCardToOpponentHand();
        CardAnimation.RearrangeHand(isBottom: false);
        film.Capture(6, intervalSeconds: 0.1f).Save("draws", frameWidth: 384);
    }

    static void ShowFight(TestMatch match)
    {
        var attacker = (BoardCreature)TestMatch.Player.BoardCards[2];
        var target = (BoardCreature)TestMatch.Opponent.BoardCards[4];
        var hitCount = 0;
        // The third argument is called when the attack hits. Counting the calls over the 1.2
        // filmed seconds reveals a hit that is missing or repeated.
        CardAnimation.Attacking(attacker, target, () => hitCount++, _onCompleteCallback: null);
        match.CreateFilmStrip(columnCount: 4).Capture(12, intervalSeconds: 0.1f).Save("attack");
        Assert.Equal(1, hitCount);

        // The neighbour must not move before the defeated fighter has left.
        var neighbour = (BoardCreature)TestMatch.Opponent.BoardCards[5];
        // Remembered before the target is removed, because the checks below compare against the
        // place in the full row.
        var neighbourX = neighbour.Object.Position.X;
        TestMatch.Opponent.BoardCards.Remove(target);
        TestMatch.Screen.MoveToGraveyard(target, isPlayer: false);
        // Requested right after the death begins, so the rearrangement itself must wait for the
        // death animation.
        CardAnimation.RearrageBoard(_onCompleteCallback: null, _isBottom: false, _waitForOtherAnimations: true,
            _newCard: null, _mouseX: 0, updatePlacementIndexes: true);
        var film = match.CreateFilmStrip(columnCount: 4).Capture(7, intervalSeconds: 0.1f);
        // After 0.7 seconds the neighbour must still be in place. During the next 0.9 seconds it
        // must move by more than 0.1.
        Assert.Equal(neighbourX, neighbour.Object.Position.X, 0.01f);
        film.Capture(9, intervalSeconds: 0.1f).Save("death");
        Assert.NotEqual(neighbourX, neighbour.Object.Position.X, 0.1f);
    }

    static void ShowPowers(TestMatch match)
    {
        // A power in neither list is aimed at an opponent's fighter. That also applies to a power
        // newly added to the enum, so one that helps its own side or needs no target must be
        // entered here.
        KorvPower[] powersForOwnFighters = [KorvPower.SmokeBomb, KorvPower.FastDevelopment, KorvPower.SwiftHealing,
            KorvPower.QuickStudy, KorvPower.Slapstick, KorvPower.StandGuard];
        KorvPower[] powersWithoutTarget = [KorvPower.AncientInstincts, KorvPower.LickingWounds, KorvPower.Coaching,
            KorvPower.InsiderTrading, KorvPower.RelaxingMoment,
            KorvPower.CyberneticBoost, KorvPower.ButlerService, KorvPower.LifeOfTheParty];
        const int frameWidth = 320;
        var appliedPowers = new List<KorvPower>();
        foreach (var (page, powers) in Enum.GetValues<KorvPower>().Chunk(4).Index())
        {
            // Each power fills one row of six frames, and a page holds up to four powers.
            var film = match.CreateFilmStrip(columnCount: 6);
            foreach (var power in powers)
            {
                var targetPlayer = powersForOwnFighters.Contains(power) ? TestMatch.Player : TestMatch.Opponent;
                // The IDs are filled in even for powers without a target; only hasTarget tells
                // them apart. The board needs at least four fighters for index 3.
                var target = new Varnkit.TargetData
                {
                    hasTarget = !powersWithoutTarget.Contains(power), targetPhotonID = targetPlayer.photonID,
                    cardInstance = targetPlayer.BoardCards[3].card!.instanceId,
                };
                PowerAnimations.ActivatePowerAnimation(TestMatch.Player,
                    AbilityService.instance.CreateRuntimePower((int)power), () => appliedPowers.Add(power), target);
                film.Capture(6, intervalSeconds: 0.2f);
            }
            film.Save($"powers-{page}", frameWidth, new SkiaSharp.SKRectI(0, 40, 1070, 480));
        }
        // Gives the last powers time to take effect before they are counted.
        match.Advance(2);
        // Effects may arrive in a different order than the powers were started, so they are sorted
        // first. The comparison fails if a power took effect twice or not at all.
        Assert.Equal(Enum.GetValues<KorvPower>(), appliedPowers.Order());
    }

    static void ShowVisualEffects(TestMatch match)
    {
        var fighters = TestMatch.Player.BoardCards.Concat(TestMatch.Opponent.BoardCards)
            .OfType<BoardCreature>().ToList();
        // Two rows of three places: x is -4.2, 0 or 4.2, and z is 2.7 in the first row and -0.5 in
        // the second. Place 4, for example, is at x = 0, z = -0.5.
        var positions = Enumerable.Range(0, 6)
            .Select(i => new Vector3(i % 3 * 4.2f - 4.2f, 0.1f, i < 3 ? 2.7f : -0.5f)).ToArray();
        // Fighters beyond the six places would otherwise appear in the pictures of the effects.
        foreach (var fighter in fighters.Skip(positions.Length))
            fighter.Object.SetActive(false);
        const int frameWidth = 160, halfSize = 130;
        var pictureAreas = new SkiaSharp.SKRectI[positions.Length];
        for (var i = 0; i < positions.Length; i++)
        {
            fighters[i].DeActivateAllParticles();
            fighters[i].StopSleepingParticles();
            // Running tweens must end before the position is set, or they could move the fighter
            // away again.
            fighters[i].Object.KillTweens();
            fighters[i].Object.Position = positions[i];
            // Needs the new position, since the picture area is a square of 260 pixels around the
            // fighter on the screen.
            var center = TestPointer.ScreenPositionOf(fighters[i]);
            pictureAreas[i] = new((int)center.X - halfSize, (int)center.Y - halfSize, (int)center.X + halfSize,
                (int)center.Y + halfSize);
        }
        foreach (var (page, pools) in FXTemplates.Pools.Chunk(positions.Length).Index())
        {
            var film = match.CreateFilmStrip(columnCount: 8);
            // ToArray matters: a lazy sequence would emit the effects again in each loop below.
            var effects = pools.Select((pool, i) =>
                FXService.Instance!.EmitFX(pool.fXType, positions[i], _transform: null, _rotation: null,
                    _aliveTime: -1)!).ToArray();
            // Effects that fly are moved sideways, so that the film shows them in motion and not
            // standing still.
            foreach (var effect in effects.Where(effect => effect.Name.Contains("Projectile")
                || effect.Name.EndsWith("Fireball")))
                effect.MoveTo(effect.Position + new Vector3(1.5f, 0, 0), 1);
            // The last page may hold fewer than six effects, so only as many areas are saved.
            film.Capture(8, intervalSeconds: 0.15f).Save($"effects-{page}", frameWidth, pictureAreas[..pools.Length]);
            // Hides the effects so that they do not show up on the next page.
            foreach (var effect in effects)
                effect.SetActive(false);
        }
    }
}
