/*
 * Turns a tablet from a blank side with a question mark to a face that names a card set. AddTo
 * builds both sides, the sparks and the animations, plus a TraitPipInfo per rarity; these infos
 * share the same parts and differ in duration and tints. Setup picks the info for the rarity and
 * dresses the face, and until it has done so Tap and Reveal do nothing. Tap starts the glow;
 * Reveal plays the turn, fires the audio event and shrinks the glow.
 */
using Korvu.Audio;
using Korvu.Engine.Effects;
using Korvu.Engine.Tweens;
using Korvu.Game.UI.Tweening;
using Quorvell.Events;

namespace Korvu.Game.Screens.Creation;

/// <summary>One of the six tablets with the traits of a new Korvu.</summary>
public sealed class PF_TraitPipTweenController : Component
{
    static readonly Vector2 Size = new(400, 200);

    string category = "";
    ArtworkImage revealedSide = null!;
    Image glow = null!;
    UILocLabelTextMesh cardSetName = null!;
    SceneObject unrevealedSide = null!;
    List<TraitPipInfo> traitPipInfos = null!;

    public TraitPipInfo? traitPipInfo { get; private set; }

    public int korvuRevealRarity { get; private set; }

    public bool revealed { get; private set; }

    internal static LocID GetCategoryNameId(string category) => new($"KorvuCreation_{category}TraitUnlock");

    internal static PF_TraitPipTweenController AddTo(SceneObject parent, string category)
    {
        var area = parent.AddArea(category);
        area.SizeDelta = Size;
        return area.Object.Add<PF_TraitPipTweenController>(tablet => tablet.AddParts(category));
    }

    public void Setup(KorvuRarityEnum rarity, string trait)
    {
        (traitPipInfo, korvuRevealRarity) = (traitPipInfos.Find(info => info.rarity == rarity), (int)rarity);
        glow.Color = RarityStyle.GetColor(rarity);
        revealedSide.Artwork = new TraitTablet(category, rarity);
        // Shows the name of the card set that the trait belongs to, not the trait string itself.
        cardSetName.Set(new LocID($"CardSetNameID_{KorvuService.instance.GetCardSetIDFromTrait(trait)}"));
    }

    /// <summary>Lets the tablet glow until <see cref="Reveal"/> turns it over.</summary>
    public void Tap() => traitPipInfo?.imgOuterGlow.Play();

    /// <param name="lateReveal">Whether the tablet also starts to glow. Currently always false.</param>
    public void Reveal(bool lateReveal)
    {
        if (traitPipInfo is not { } info)
            return;
        if (lateReveal)
            info.imgOuterGlow.Play();
        // Set before the event is fired, so that its handlers already see the tablet as revealed.
        revealed = true;
        info.cntrCircle.Play();
        info.imgCircleRarity.Play();
        info.cntrOuterGlow.Play();
        // Activation sets off the single burst of sparks, so no separate call to play them is
        // needed.
        info.cntrPFX.SetActive(true);
        // The blank side loses its width while the face grows, and together they look like a
        // tablet turning over.
        unrevealedSide.ScaleTo(new Vector3(0, 1, 1), 0.12f);
        // The delay lets the glow outlast the start of the turn. Without a Tap or lateReveal the
        // glow is still at scale zero, and this tween has nothing visible to shrink.
        glow.Object.ScaleTo(0, 0.5f).WithDelay(info.time);
        EventManager.Fire(this, new Au_TraitRarity(korvuRevealRarity));
    }

    public void Hide() => Object.SetActive(false);

    /// <summary>
    /// AutoPlay is off so that the tween waits for Tap or Reveal instead of running once the tablet
    /// exists.
    /// </summary>
    static TweenAnimator AddAnimation(SceneObject part, TweenData tween) =>
        part.Add<TweenAnimator>(animator => (animator.AutoPlay, animator.Tween) = (false, new(tween)));

    static TweenData CreateScaleTween(float from, float to, float seconds, Ease ease) =>
        new()
        {
            AnimationType = AnimationType.ScaleUniform, From = new(from), To = new(to),
            Seconds = seconds, Easing = ease,
        };

    void AddParts(string traitCategory)
    {
        category = traitCategory;
        // Added before the two sides, so that it lies behind them.
        glow = Object.AddImage(ParticlePictures.Glow, "Glow");
        // Negative margins let the glow reach past the tablet: 400 by 200 becomes 700 by 440 at
        // full scale.
        glow.Area.Fill(-150, -120, -150, -120);
        glow.Object.LocalScale = Vector3.Zero;
        var titleId = GetCategoryNameId(category);

        var back = Object.AddPainting(new TraitTablet(category, null), "Blank");
        back.Area.Fill();
        back.Object.AddLabel(titleId, TextStyle.Caption with { Color = Color.Parse("#F0D4BC") })
            .Area.Fill(120, 92, 20, 46);
        back.Object.AddText("?", TextStyle.Title).Area.Fill(120, 22, 20, 104);
        unrevealedSide = back.Object;

        revealedSide = Object.AddPainting(new TraitTablet(category, KorvuRarityEnum.Common), "Face");
        revealedSide.Area.Fill();
        revealedSide.Object.AddLabel(titleId, TextStyle.Body with { Size = 32, Color = Color.Parse("#8A4A34") })
            .Area.Fill(124, 92, 34, 46);
        cardSetName = revealedSide.Object.AddLabel(textId: 0, TextStyle.PaperTitle with { Size = 44 });
        cardSetName.Area.Fill(124, 20, 18, 104);
        // Scale zero hides the face until the turn animation starts it at 0.5.
        revealedSide.Object.LocalScale = Vector3.Zero;

        var sparks = Object.AddArea("Sparks").Object;
        // Deactivated before the particle system is added, since its burst at time 0 would
        // otherwise go off while the tablet is being built.
        sparks.SetActive(false);
        sparks.Add<ParticleSystem>(static stars =>
        {
            (stars.Bursts, stars.Lifetime, stars.Speed, stars.Drag) = ([new(0, 16)], (0.5f, 1), (200, 520), 2.5f);
            (stars.Size, stars.Spin, stars.Pictures, stars.EmissionShape) =
                ((14, 40), (-120, 120), [ParticlePictures.Star], EmissionShapes.Fan(360, 90));
        });

        var tapAnimation = AddAnimation(glow.Object, CreateScaleTween(0, 0.8f, seconds: 0.3f, Ease.OutQuad));
        var turnAnimation = AddAnimation(revealedSide.Object, CreateScaleTween(0.5f, 1, seconds: 0.45f, Ease.OutBack));
        var nameAnimation = AddAnimation(cardSetName.Object, CreateScaleTween(0.3f, 1, seconds: 0.6f, Ease.OutBack));
        // This one scales the whole tablet, so it multiplies with the animations of the parts
        // inside. The name starts at 0.3 * 0.5 * 1.09, about 0.16 of its final size, and all three
        // end at 1.
        var bounceAnimation = AddAnimation(Object, CreateScaleTween(1.09f, 1, seconds: 0.8f, Ease.OutBack));
        // The tints are for the background of the screen.
        traitPipInfos =
        [
            CreateInfo(KorvuRarityEnum.Common, revealSeconds: 0.9f, rareTint: 0, epicTint: 0, legendaryTint: 0),
            CreateInfo(KorvuRarityEnum.Rare, revealSeconds: 1.1f, rareTint: 1, epicTint: 0, legendaryTint: 0),
            CreateInfo(KorvuRarityEnum.Epic, revealSeconds: 1.3f, rareTint: 0, epicTint: 1, legendaryTint: 0),
            CreateInfo(KorvuRarityEnum.Legendary, revealSeconds: 1.6f, rareTint: 0, epicTint: 0, legendaryTint: 1),
        ];

        TraitPipInfo CreateInfo(
            KorvuRarityEnum rarity, float revealSeconds, float rareTint, float epicTint, float legendaryTint) =>
            new(rarity, revealSeconds, rareTint, epicTint, legendaryTint)
            {
                imgOuterGlow = tapAnimation, cntrCircle = turnAnimation, imgCircleRarity = nameAnimation,
                cntrOuterGlow = bounceAnimation, cntrPFX = sparks,
            };
    }
}
