/*
 * Lets pictures of a bought item fly as particles from the buy button to the matching place in the
 * navigation bar. AddTo creates one inactive effect per kind of item, and Start looks up the
 * targets. PlayPurchaseFx chooses effect and target by category, and PlayParticleEffects emits the
 * particles and starts the Fly routine that moves them frame by frame. The two callbacks are kept
 * in fields, from where Fly calls them near the end and at the end of the flight.
 */
using Korvu.Audio;
using Korvu.Engine.Effects;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.UI.Tweening;
using Quorvell.Events;
using static Korvu.Game.Screens.Shop.ShopItemFactory;

namespace Korvu.Game.Screens.Shop;

/// <summary>Lets a bought item fly to the button of its menu, for example a pack to the armoury.</summary>
public sealed class UI_ShopPurchasePageAnimation : Component
{
    public ParticleSystem zozoveUiFly = null!, boostUiFly = null!, cardBackUiFly = null!, cardPackUiFly = null!,
        cardRarePackUiFly = null!, cardFoilPackUiFly = null!;
    public string foilShopId = "sc_korvu_foilpack", rareShopId = "sc_korvu_rarepack";
    /// <summary>
    /// A flight takes timeForAnimation in total: 0.25 to brake and the remaining 0.75 to travel.
    /// closeWindowAfterTime counts from the start of the travel, so it must not exceed that
    /// remainder, or the near-complete callback that closes the page may not be called.
    /// </summary>
    public float delayBeforeMovement = 0.25f, timeForAnimation = 1, timeToStartPulsing = 1,
        closeWindowAfterTime = 0.75f;
    /// <summary>
    /// The number of particles lies between 5 and 5 * 5 = 25. maxCardPacks and maxZozove are the
    /// amounts at which the upper end is reached.
    /// </summary>
    public float baseParticlesOnHit = 5, multiplyerPerTier = 5, maxCardPacks = 40, maxZozove = 3800;
    /// <summary>
    /// Stay null if Start finds no navigation bar, so code that uses them has to cope with null.
    /// </summary>
    public SceneObject? zozoveCounter, battleButton, armoryButton, deckButton;
    public TweenAnimator? zozoveCountPulse, battleButtonPulse, armoryButtonPulse, deckButtonPulse;

    Action? onNearComplete, onComplete;

    ParticleSystem[] Effects =>
        [zozoveUiFly, boostUiFly, cardBackUiFly, cardPackUiFly, cardRarePackUiFly, cardFoilPackUiFly];

    (SceneObject? Target, TweenAnimator? Pulse)[] Targets =>
        [(zozoveCounter, zozoveCountPulse), (deckButton, deckButtonPulse), (armoryButton, armoryButtonPulse),
            (battleButton, battleButtonPulse)];

    internal static UI_ShopPurchasePageAnimation AddTo(SceneObject page) =>
        page.AddArea("Flights").Object.Add<UI_ShopPurchasePageAnimation>(static animation =>
        {
            animation.zozoveUiFly = animation.AddEffect(new ZozovePicture());
            animation.boostUiFly = animation.AddEffect(new BoostPicture(IsStrong: true));
            animation.cardBackUiFly = animation.AddEffect(new CardBackPicture(Id: 0));
            animation.cardPackUiFly = animation.AddEffect(new PackPicture(CardPackType.Normal));
            animation.cardRarePackUiFly = animation.AddEffect(new PackPicture(CardPackType.Rare));
            animation.cardFoilPackUiFly = animation.AddEffect(new PackPicture(CardPackType.Foil));
        });

    public void PlayPurchaseFx(ShopItemData item, Vector3 startPoint, Action? onNearComplete, Action? onComplete)
    {
        // While the object is inactive nothing is played and neither callback is stored or called.
        if (!Object.IsActive)
            return;
        (this.onNearComplete, this.onComplete) = (onNearComplete, onComplete);
        switch (item.category)
        {
            case ShopItemCategory.Bundle:
                PlayParticleEffects(cardPackUiFly, startPoint, armoryButton, armoryButtonPulse, multiplier: 1);
                PlayParticleEffects(zozoveUiFly, startPoint, zozoveCounter, zozoveCountPulse, multiplier: 1);
                break;
            case ShopItemCategory.Boost:
                PlayParticleEffects(boostUiFly, startPoint, battleButton, battleButtonPulse, multiplier: 1);
                break;
            case ShopItemCategory.CardPack:
                // The ids carry a number at the end, such as sc_korvu_foilpack2, so they are
                // searched for the name and not compared as a whole. Packs that match neither name
                // use the plain picture.
                var packEffect = item.shopID.Contains(foilShopId) ? cardFoilPackUiFly
                    : item.shopID.Contains(rareShopId) ? cardRarePackUiFly : cardPackUiFly;
                // 16 packs give 5 * 16 / 40 = 2 and thus 10 particles. 5 packs give 0.625, which
                // is later raised to 1, so 5 particles fly.
                PlayParticleEffects(packEffect, startPoint, armoryButton, armoryButtonPulse,
                    multiplyerPerTier * item.amountOfItem / maxCardPacks);
                break;
            case ShopItemCategory.Zozove:
                // An amount of 1900 gives 5 * 1900 / 3800 = 2.5, so 12.5 is rounded up to 13
                // particles.
                PlayParticleEffects(zozoveUiFly, startPoint, zozoveCounter, zozoveCountPulse,
                    multiplyerPerTier * item.amountOfItem / maxZozove);
                break;
            case ShopItemCategory.CardBack:
                PlayParticleEffects(cardBackUiFly, startPoint, deckButton, deckButtonPulse, multiplier: 1);
                break;
        }
    }

    public void PlayParticleEffects(ParticleSystem effect, Vector3 startPosition, SceneObject? target,
        TweenAnimator? pulse, float multiplier)
    {
        effect.Object.Position = startPosition;
        effect.Object.SetActive(true);
        effect.Emit((int)MathF.Ceiling(baseParticlesOnHit * Math.Clamp(multiplier, 1, multiplyerPerTier)));
        pulse?.PlayWithDelay(timeToStartPulsing);
        // Without a target the particles are drawn back to their starting point, so the flight
        // still runs and the callbacks are still called.
        StartRoutine(Fly(effect, target?.Get<RectTransform>()?.WorldCenter ?? startPosition, target, pulse));
    }

    /// <summary>
    /// The pulsing buttons belong to the navigation bar and not to this page, so they have to be
    /// put back to normal size when the page is hidden in the middle of a pulse.
    /// </summary>
    public void StopAllAnims()
    {
        foreach (var (target, pulse) in Targets)
            StopPulse(target, pulse);
    }

    protected override void Start()
    {
        if (Service.Get<UIPanelService>().GetPanels<PNL_NavBar>().FirstOrDefault() is not { } navigationBar)
            return;
        zozoveCounter = navigationBar.GetZozoveCounter();
        (battleButton, armoryButton, deckButton) =
            (navigationBar.GetBattleButton().Object, navigationBar.GetArmoryButton().Object,
                navigationBar.GetDecksButton().Object);
        // The counter's animator is looked up through its parents, while the three buttons are
        // asked for one of their own.
        zozoveCountPulse = zozoveCounter.GetInParents<TweenAnimator>();
        (battleButtonPulse, armoryButtonPulse, deckButtonPulse) =
            (battleButton.Get<TweenAnimator>(), armoryButton.Get<TweenAnimator>(), deckButton.Get<TweenAnimator>());
    }

    protected override void OnEnable()
    {
        // Clears away effects that a flight left active when it was cut short.
        foreach (var effect in Effects)
            effect.Object.SetActive(false);
    }

    static void StopPulse(SceneObject? target, TweenAnimator? pulse)
    {
        // Nothing to do without a target, or if the pulse is at rest and the size is already
        // normal. A changed size alone is reason enough to go on.
        if (target is null || (pulse is not { IsAnimating: true } && target.LocalScale == Vector3.One))
            return;
        pulse?.Stop();
        // Set after stopping, so that the animator cannot change the size again.
        target.LocalScale = Vector3.One;
    }

    /// <summary>
    /// Runs one step per frame in two phases: the particles first spread and brake, then travel to
    /// the target.
    /// </summary>
    IEnumerator Fly(ParticleSystem effect, Vector3 targetPosition, SceneObject? target, TweenAnimator? pulse)
    {
        for (var timer = 0f; timer < delayBeforeMovement;)
        {
            timer += Time.Delta;
            // The factor falls from near 1 to 0 and is applied to the velocity left by the frame
            // before, so the particles stand still when the phase ends. The ref makes the change
            // reach the effect's own particles.
            foreach (ref var particle in effect.Particles)
                particle.Velocity *= 1 - Math.Clamp(timer / delayBeforeMovement, 0, 1);
            yield return null;
        }
        var isNearlyComplete = false;
        for (var timer = 0f; timer < timeForAnimation - delayBeforeMovement;)
        {
            timer += Time.Delta;
            if (!isNearlyComplete && timer >= closeWindowAfterTime)
            {
                isNearlyComplete = true;
                onNearComplete?.Invoke();
            }
            // Each step starts from the current position, so the pull adds up over the frames. The
            // share is squared to start gently: with a lifetime of 1.4 it is 0.0625 after 0.35
            // seconds and 0.25 after 0.7.
            foreach (ref var particle in effect.Particles)
                particle.Position =
                    Vector3.Lerp(particle.Position, targetPosition,
                        Math.Clamp(MathF.Pow(timer / particle.Lifetime, 2), 0, 1));
            // PlayParticleEffects activates the effect it uses, so an active boost effect tells
            // that a boost is flying. One event is fired per frame of travel.
            if (boostUiFly.Object.IsActive)
                EventManager.Fire(this, new Au_BoostFLyoutTick());
            else
                EventManager.Fire(this, new Au_CurrenncyFlyoutTick());
            yield return null;
        }
        effect.Stop();
        effect.Object.SetActive(false);
        onComplete?.Invoke();
        StopPulse(target, pulse);
    }

    ParticleSystem AddEffect(ShopItemPicture itemPicture)
    {
        // The picture is painted with a margin of 6 on all sides of the 112 by 128 sprite.
        var sprite = new Engine.Canvases.Sprite(112, 128, canvas => itemPicture.Paint(canvas, new(6, 6, 106, 122)));
        // The effect must not start by itself when activated, because Emit supplies the exact
        // number of particles. The lifetime of 1.4 is longer than the flight of 1 second, so the
        // particles last until they arrive.
        var effect = Object.AddArea("Flight").Object.Add<ParticleSystem>(particles =>
        {
            (particles.PlaysOnEnable, particles.Lifetime, particles.Speed, particles.Size, particles.Angle) =
                (false, 1.4f, (2500, 5500), (90, 120), (-20, 20));
            (particles.Pictures, particles.ColorOverLife) = ([sprite], new((0, Color.White), (1, Color.White)));
        });
        effect.Object.SetActive(false);
        return effect;
    }
}
