/*
 * Builds the pools for hits in a fight and for the effects that show a fighter's keywords and
 * conditions. Hits use Once and end by themselves, whereas most keyword effects go through
 * LastingKeywordEffect and play until they are deactivated from outside. That method also limits
 * how high its layers are drawn, and BehindFighter moves single layers further down. The sleep
 * effect has its own setup method and a letter picture painted in code.
 */
using Korvu.Engine.Effects;
using static Korvu.FX.FXLayers;
using static Korvu.FX.FXPictures;

namespace Korvu.FX;

static partial class FXTemplates
{
    /// <summary>
    /// Small delays make the hits readable. The two cuts of the slice differ by 122 degrees and the
    /// second starts 0.07 seconds later, so they cross one after the other. The club's burst waits
    /// 0.16 seconds, which gives the club time to swing first.
    /// </summary>
    static IEnumerable<FXPool> AttackEffects() =>
    [
        Once("FX_Attack_Impact",
            Flash(3, "#FFE6A0"), PopUp(RedBurst, 1.75f, 0.32f, maxRandomTilt: 40),
            Sparks(14, 7, 0.14f, ["#FFF3B0", "#FFB23C"]),
            Shockwave(2.4f, "#FFF6D8", 0.3f)),
        Once("FX_Attack_Impact_Paw",
            Flash(2.4f, "#FFC8B0"), PopUp(ObjectPicture("paw"), 1.6f, 0.6f, maxRandomTilt: 24),
            Smoke(7, 3, 0.4f, ["#FFF4DC", "#F4D9B8"])),
        Once("FX_Attack_Slice_Impact",
            PopUp(Slash, 1.05f, 0.26f, "#8AD0FF").With(cut => cut.Angle = 24),
            PopUp(Slash, 1.05f, 0.3f, "#FFFFFF", delay: 0.07f).With(cut => cut.Angle = 146),
            Sparks(12, 8, 0.12f, ["#FFFFFF", "#5AA8F0"], 0.4f, 0.05f), Shockwave(2.2f, "#5AB4F0", 0.35f, 0.07f)),
        Once("FX_Spell_Bonk",
            PopUp(ObjectPicture("club"), 1.3f, 0.5f).At(0.5f, 0.9f)
                .With(club => (club.Angle, club.Spin) = (-40, -220)),
            PopUp(RedBurst, 1.2f, 0.4f, delay: 0.16f).At(0, 0.35f),
            Orbit(ParticlePictures.Star, 4, 0.45f, 320, 0.32f, ["#FFE04A"], 1, offsetZ: 0.8f)),
    ];

    /// <summary>
    /// The block's break and the redirect are single events and use Once; the other entries have no
    /// end action and stay until their object is deactivated. The block's bubble has a Lifetime
    /// equal to its Duration, so a picture emitted at the start of one 3-second loop lasts until
    /// the next loop begins, without a gap.
    /// </summary>
    static IEnumerable<FXPool> KeywordEffects() =>
    [
        LastingKeywordEffect("FX_Card_Abillity_Charge",
            BehindFighter(Stream(RedFlame, 11, new(1.6f, 0, 0.1f), new(0, 0, 2.4f), (0.55f, 0.85f),
                ["#FFFFFF"], (0.4f, 0.7f)).At(0, -0.5f))),
        LastingKeywordEffect("FX_Card_Ability_Guardian",
            PopUp(ObjectPicture("shield"), 1.8f, 0.6f), Shockwave(2.6f, "#E8A83A", 0.5f),
            Stream(ParticlePictures.Star, 2.2f, new(1.2f, 0, 1.1f), default, (0.16f, 0.34f),
                ["#FFE9A0", "#FFFFFF"], (0.5f, 0.8f), 0.5f)),
        LastingKeywordEffect("FX_Card_Ability_Stealth",
            Stream(Puff, 7, new(1.3f, 0, 0.4f), new(0.1f, 0, 0.25f), (0.5f, 0.85f),
                ["#4A3A70A0", "#6A58A090", "#2E2452A0"], (0.9f, 1.4f)).At(0, -0.35f)),
        LastingKeywordEffect("FX_Card_Ability_Block_Looping",
            BehindFighter(AttachedPicture(ParticlePictures.Ring, 2.1f, "#4AC4FFE0", glow: 0.2f)
                .With(bubble => (bubble.Loops, bubble.Lifetime, bubble.Duration) = (true, 3, 3)).At(0, 0.05f)),
            Stream(ParticlePictures.Star, 3, new(1.4f, 0, 1.5f), new(0, 0, 0.1f), (0.1f, 0.2f),
                ["#D8F6FF"], (0.4f, 0.7f), 1)),
        Once("FX_Card_Ability_Block_Break",
            Flash(2.4f, "#BFF0FF"), Debris(Shard, 14, 4.2f, 0.42f, ["#C8F2FF", "#8AD4FF", "#FFFFFF"], 0.8f),
            Shockwave(2.6f, "#BFF0FF", 0.35f)),
        Once("FX_Card_Ability_Redirect",
            Orbit(ObjectPicture("detour"), 3, 0.85f, 420, 0.55f, ["#FFFFFF"], 0.8f), Shockwave(2, "#A8FFB0", 0.5f)),
        LastingKeywordEffect("FX_Card_Ability_Speedy",
            BehindFighter(Stream(ParticlePictures.Dot, 12, new(0.3f, 0, 1.5f), new(-5, 0, 0), (0.07f, 0.13f),
                ["#2EB8A4", "#FFFFFF", "#5AD8C4"], (0.4f, 0.6f)).At(0.9f, 0)
                .With(wind => (wind.Facing, wind.MotionBlurSeconds) = (ParticleFacing.AlongMotion, 0.35f)))),
        LastingKeywordEffect("FX_Card_Mastery_01",
            BehindFighter(Orbit(ObjectPicture("book"), 3, 0.9f, 70, 0.46f, ["#FFFFFF"], 5, loops: true)),
            Stream(ParticlePictures.Glow, 5, new(1.2f, 0, 1.2f), new(0, 0, 0.35f), (0.14f, 0.26f),
                ["#B48AFF"], (0.7f, 1.1f), 1)),
        LastingKeywordEffect("FX_Card_Stun",
            Orbit(ObjectPicture("star"), 4, 0.55f, 260, 0.4f, ["#FFFFFF"], 4, loops: true, offsetZ: 0.8f)),
        LastingKeywordEffect("FX_Card_Sleeping", SetUpSleepLetters),
    ];

    /// <summary>
    /// Wraps each layer so that its drawing order is at most KeywordEffects. The limit must be
    /// applied after the layer's own setup, because it reads the Order that the setup has left.
    /// Math.Min keeps lower orders, so a layer from BehindFighter is not lifted back up.
    /// </summary>
    static FXPool LastingKeywordEffect(string name, params Action<ParticleSystem>[] layers) =>
        Lasting(name, Array.ConvertAll(layers, static layer => layer.With(static particles =>
            particles.Order = Math.Min(particles.Order, Gameplay.DrawingOrder.KeywordEffects))));

    /// <summary>
    /// Overwrites the layer's order with one 3 steps above the ground, so that the layer shows on
    /// the board but under the fighter.
    /// </summary>
    static Action<ParticleSystem> BehindFighter(Action<ParticleSystem> layer) =>
        layer.With(static particles => particles.Order = Gameplay.DrawingOrder.Ground + 3);

    /// <summary>
    /// Passed to LastingKeywordEffect as a method, so SleepLetterPicture is read only when a layer
    /// is set up. Reading it while Pools is being built would depend on the order in which static
    /// initializers of a partial class run.
    /// </summary>
    static void SetUpSleepLetters(ParticleSystem letters)
    {
        // At 0.9 letters per second a new one comes about every 1.1 seconds, and with lives of 1.7
        // to 1.9 seconds one or two are usually visible.
        Stream(SleepLetterPicture, 0.9f, new(0.1f, 0, 0.1f), new(0.12f, 0, 0.2f), (0.36f, 0.46f),
            ["#FFFFFF"], (1.7f, 1.9f)).At(0.5f, 0.62f)(letters);
        // Prewarming starts the stream as if it had already been running, so a letter is visible
        // without the first wait. Each letter then grows from 0.4 to 0.95 of its size while it
        // rises.
        letters.IsPrewarmed = true;
        (letters.SizeOverLife, letters.Spin) = (new([(0, 0.4f), (1, 0.95f)]), (-12, 12));
    }

    /// <summary>
    /// Kept in a static property so that all sleep effects share one sprite.
    /// </summary>
    static Engine.Canvases.Sprite SleepLetterPicture { get; } = new(64, 64, static canvas =>
    {
        const string letter = "z";
        using var font = new SkiaSharp.SKFont(Engine.Text.Font.ExtraBold.Typeface, 62);
        // Half the measured width is taken from the centre at 32: a letter 30 wide would run from
        // 17 to 47. The y value is the baseline, not the top of the letter.
        using var path = font.GetTextPath(letter, new SkiaSharp.SKPoint(32 - font.MeasureText(letter) / 2, 46));
        // The outline comes before the fill, so that the fill covers the part of the stroke inside
        // the letter. In the reverse order the wide stroke would eat into the thin shape.
        Game.UI.Materials.Skia.Stroke(canvas, path, Game.UI.Materials.Skia.Ink, 15);
        Game.UI.Materials.Skia.FillWithGradient(canvas, path, new(255, 255, 255), new(168, 212, 255));
    });
}
