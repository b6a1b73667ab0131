/*
 * Renders Korvu to bitmaps and compares pixels, to prove that looks, traits, animations, moods and
 * portraits can be seen and told apart. A test adds a Korvu to the renderer, lets time pass with
 * StepFor, since nothing moves without it, and then calls Render. GetDifferingShare turns two
 * bitmaps into a number, which AssertAllDiffer and AssertMoves compare with a limit. Most results
 * are also saved as a sheet for viewing. The renderer belongs to one test and is disposed after
 * it, and VisibleArea must be set before the pictures are taken.
 */
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Modelling;
using SkiaSharp;

namespace Korvu.Game.Tests.Creatures;

public sealed class CreaturePictureTests : IDisposable
{
    /// <summary>
    /// Sets both the pictures per animation and the columns of the sheet, so that each animation
    /// fills exactly one row.
    /// </summary>
    const int FrameCount = 12;

    readonly KorvuPictureRenderer renderer = new();

    public void Dispose() => renderer.Dispose();

    [Fact]
    public void Random_Korvu_all_look_different()
    {
        // The fixed seed gives the same 48 looks in every run on the same runtime, so a failure
        // can be repeated.
        var random = new Random(48);
        var labelledPictures = new List<(string, SKBitmap)>();
        for (var i = 0; i < 48; i++)
        {
            var look = KorvuPictureRenderer.CreateRandomLook(random);
            labelledPictures.Add(($"{look.fur}, {look.clothes}", RenderKorvu(look, 180, 220)));
        }
        AssertAllDiffer(labelledPictures, minDifferingPixelShare: 0.04f);
        KorvuPictureRenderer.SaveSheet("creatures", columnCount: 8, labelledPictures);
    }

    /// <summary>
    /// The two numbers frame the part of the body that the trait changes. For the eyes, a centre of
    /// 1.45 and a height of 1.5 show the range from 0.7 to 2.2.
    /// </summary>
    [Theory]
    [InlineData(AttributeTraits.Fur, 1.2f, 2.7f)]
    [InlineData(AttributeTraits.Eyes, 1.45f, 1.5f)]
    [InlineData(AttributeTraits.Mouth, 1.3f, 1.5f)]
    [InlineData(AttributeTraits.Clothes, 0.9f, 2)]
    [InlineData(AttributeTraits.Headwear, 1.85f, 1.9f)]
    [InlineData(AttributeTraits.Accessory, 1.15f, 2.7f)]
    public void Every_trait_value_can_be_told_apart_in_a_portrait(string category, float centerY, float height)
    {
        renderer.VisibleArea = (centerY, height);
        var labelledPictures = new List<(string, SKBitmap)>();
        // The values come from the game's own table, so a new trait value is tested without a
        // change here.
        foreach (var value in TraitMeshes.TraitNamesByCategory[category])
        {
            // A fresh look with the same basis for each value, so that two pictures differ only in
            // the tested trait.
            var look = new Korvu_LocalData { fur = "Caramel", eyes = "Bright", mouth = "Grin", clothes = "Gi" };
            SetTrait(look, category, value);
            labelledPictures.Add((value, RenderKorvu(look, 128, 128)));
        }
        // A picture has 128 * 128 = 16384 pixels, so at least 66 of them must differ. The limit is
        // lower than for whole looks because only one trait changes.
        AssertAllDiffer(labelledPictures, minDifferingPixelShare: 0.004f);
        KorvuPictureRenderer.SaveSheet("trait-" + category.ToLowerInvariant(), columnCount: 5, labelledPictures);
    }

    [Fact]
    public void Every_animation_moves_the_Korvu()
    {
        (KorvuAnimationType Animation, int Variant, float Seconds)[] animations =
        [
            (KorvuAnimationType.Idle, 0, 4), (KorvuAnimationType.DrawCard, 0, 1),
            (KorvuAnimationType.PreBattle, 0, 2.6f),
            (KorvuAnimationType.PreBattle, 1, 1.2f),
            (KorvuAnimationType.SoftHit, 0, 0.7f), (KorvuAnimationType.Defeat, 0, 2.6f),
            (KorvuAnimationType.Victory, 0, 1.5f),
            (KorvuAnimationType.Emote, 0, 1.6f),
            (KorvuAnimationType.HardHit, 0, 1.4f), (KorvuAnimationType.TraitReveal, 0, 1.5f),
            (KorvuAnimationType.Attack_Bark, 0, 1.1f),
            (KorvuAnimationType.Attack_Bite, 0, 1.2f),
            (KorvuAnimationType.Attack_Paw, 0, 1.1f), (KorvuAnimationType.Attack_Tail, 0, 1.4f),
            (KorvuAnimationType.PreBattleTransition, 0, 1.4f),
            (KorvuAnimationType.Pat, 0, 1.6f),
            (KorvuAnimationType.Sitting, 0, 3.6f), (KorvuAnimationType.Attack_Howl, 0, 2.3f),
        ];
        renderer.VisibleArea = (CenterY: 1.35f, Height: 3.4f);
        var random = new Random(3);
        var labelledPictures = new List<(string, SKBitmap)>();
        foreach (var (animation, variant, seconds) in animations)
        {
            var korvu = renderer.AddKorvu(KorvuPictureRenderer.CreateRandomLook(random));
            renderer.StepFor(0.4f);
            // Pat also depends on this animator parameter, so it is set before the animation
            // starts and is false for the others.
            korvu.korvuAnimationController.animator!.SetBool(KorvuAnimationController.PatActiveParameter,
                animation == KorvuAnimationType.Pat);
            korvu.korvuAnimationController.PlayAnimation(animation, variant, uniqueSubState: true);
            for (var frame = 0; frame < FrameCount; frame++)
            {
                // Time passes before the picture, so the first frame is one step into the
                // animation and the twelfth lies at its end. With 1.2 seconds, the steps are 0.1
                // seconds long.
                renderer.StepFor(seconds / FrameCount);
                labelledPictures.Add((frame == 0 ? $"{animation} {variant}" : "", renderer.Render(150, 180)));
            }
            // The list holds the pictures of earlier animations too, so only the last twelve are
            // compared.
            AssertMoves(animation, labelledPictures[^FrameCount..]);
            // Removed at once, or it would stand in the pictures of the next animation.
            korvu.Object.DestroyNow();
        }
        KorvuPictureRenderer.SaveSheet("animations", columnCount: FrameCount, labelledPictures);
    }

    [Fact]
    public void Still_portraits_of_random_Korvu_all_look_different()
    {
        // One portrait renderer serves all ten looks, so a look left over from the previous call
        // would show up as two equal pictures.
        var portraitRenderer = KorvuWithCamera.Template.Instantiate<RT_KorvuRender3D>();
        var random = new Random(12);
        var labelledPictures = new List<(string, SKBitmap)>();
        for (var i = 0; i < 10; i++)
        {
            var look = KorvuPictureRenderer.CreateRandomLook(random);
            labelledPictures.Add((look.fur, RenderStillPortrait(portraitRenderer, look)));
        }
        AssertAllDiffer(labelledPictures, minDifferingPixelShare: 0.04f);
        KorvuPictureRenderer.SaveSheet("portraits", columnCount: 5, labelledPictures);
    }

    [Fact]
    public void The_camera_is_off_after_a_still_portrait()
    {
        var portraitRenderer = KorvuWithCamera.Template.Instantiate<RT_KorvuRender3D>();
        // Switched on by hand, so that the check below proves that StaticRender switches it off
        // and not merely that it was never on.
        portraitRenderer.renderCamera.Enabled = true;
        RenderStillPortrait(portraitRenderer, KorvuPictureRenderer.CreateRandomLook(new Random(12))).Dispose();
        Assert.False(portraitRenderer.renderCamera.Enabled);
    }

    [Fact]
    public void A_portrait_on_a_surface_in_the_world_stands_still()
    {
        // The service is set up before KorvuTexture is added to the surface further down.
        new SceneObject("Creatures").Add<KorvuService>().InitEssentials();
        var surface = new SceneObject("Surface")
            .Add<MeshRenderer>(surface => (surface.Mesh, surface.Material) =
                (Shapes.VerticalPlane(), new Material("Surface", Shader.Unlit)));
        surface.Object.LocalPosition = new(0, 1.2f, 0);
        surface.Object.LocalScale = new(2);
        // With isSprite, a KorvuTexture shows a still picture on a mesh instead of a moving one in a RawImage.
        surface.Object.Add<KorvuTexture>(texture => texture.isSprite = true);
        // Each round advances the world by 0.02 seconds and then looks for the texture. The limit
        // of 60,000 milliseconds is real time, and reaching it makes SpinUntil return false, which
        // fails the test.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            renderer.StepFor(0.02f);
            return surface.Material!.MainTexture is not null;
        }, 60_000));
        var firstPicture = renderer.Render(256, 256);
        renderer.StepFor(0.7f);
        using var laterPicture = renderer.Render(256, 256);
        // Compares the bytes without any tolerance, since a still picture may not change at all in
        // 0.7 seconds.
        Assert.Equal(firstPicture.Bytes, laterPicture.Bytes);
        KorvuPictureRenderer.SaveSheet("portrait-on-surface", columnCount: 1, [("Still", firstPicture)]);
    }

    // Only these eyes have moving pupils.
    [Theory]
    [InlineData("Crossed")]
    [InlineData("Puppy")]
    public void Moving_pupils_stay_visible(string eyes)
    {
        (renderer.VisibleArea, renderer.TurnDegrees) = ((CenterY: 1.4f, Height: 1), 0);
        var korvu = renderer.AddKorvu(new Korvu_LocalData { fur = "Caramel", eyes = eyes, mouth = "Grin" });
        renderer.StepFor(0.1f);
        // The pupils are sought two levels below eyes, among the children of each eye.
        var pupils = korvu.Object.GetInChildren<KorvuFace>()!.eyes.Children.SelectMany(eye => eye.Children).ToList();
        var sizesAtRest = pupils.ConvertAll(GetVisibleSize);
        // Some of these children may have no visible size. Exactly two must have one, or the
        // comparison below would prove nothing.
        Assert.Equal(2, sizesAtRest.Count(size => size > 0));
        // Wait until the first blink is over. The second blink comes after the end of this test.
        renderer.StepFor(0.9f);
        // The checks start after one second and end at 2.5 seconds. A pupil must keep three
        // quarters of its size at rest, and children with size 0 pass with any value.
        for (var step = 0; step < 7; step++, renderer.StepFor(0.25f))
            Assert.All(pupils.Zip(sizesAtRest),
                pupilAndSize => Assert.InRange(GetVisibleSize(pupilAndSize.First), pupilAndSize.Second * 0.75f, 1));

        // Measures a pupil as the share of the picture that changes when it is shrunk to almost
        // nothing. No time passes between the two pictures, so nothing else can differ. Afterwards
        // the scale is set to one, which the pupils are expected to have at rest.
        float GetVisibleSize(SceneObject pupil)
        {
            using var withPupil = renderer.Render(256, 128);
            pupil.LocalScale = new(0.001f);
            using var withoutPupil = renderer.Render(256, 128);
            pupil.LocalScale = System.Numerics.Vector3.One;
            return GetDifferingShare(withPupil, withoutPupil);
        }
    }

    [Fact]
    public void Closed_eyes_can_be_seen_on_every_fur()
    {
        (renderer.VisibleArea, renderer.TurnDegrees) = ((CenterY: 1.44f, Height: 0.5f), 0);
        var fursWithFaintEyes = new List<string>();
        foreach (var fur in TraitMeshes.TraitNamesByCategory[AttributeTraits.Fur])
        {
            var korvu = renderer.AddKorvu(new Korvu_LocalData { fur = fur, eyes = "Bright", mouth = "Grin" });
            var face = korvu.Object.GetInChildren<KorvuFace>()!;
            // A joyful Korvu closes its eyes.
            face.Mood = Mood.Joy;
            // Lets the face take on the new mood before the first picture.
            renderer.StepFor(0.1f);
            using var pictureWithClosedEyes = renderer.Render(128, 128);
            face.moodFaceRenderer.Object.SetActive(false);
            using var pictureWithoutEyes = renderer.Render(128, 128);
            // At least 300 of the 16384 pixels must contrast clearly with the fur behind the eyes.
            // Faint furs are collected rather than asserted one by one, so a failure names all of
            // them.
            if (pictureWithClosedEyes.Pixels.Zip(pictureWithoutEyes.Pixels)
                .Count(pixels => GetContrast(pixels.First, pixels.Second) > 130) < 300)
                fursWithFaintEyes.Add(fur);
            korvu.Object.DestroyNow();
        }
        Assert.Empty(fursWithFaintEyes);

        // Sums the differences of the three colours, from 0 to 765. A grey of 50 against black
        // gives 150, which is above the limit of 130.
        static int GetContrast(SKColor a, SKColor b) =>
            Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue);
    }

    [Fact]
    public void Six_Korvu_differ_when_they_are_as_large_as_on_the_splash_screen()
    {
        renderer.VisibleArea = (CenterY: 1.2f, Height: 2.5f);
        (string Fur, string Eyes, string Mouth, string Clothes, string Headwear, string Accessory)[] looks =
        [
            ("Caramel", "Bright", "Grin", "Gi", "Headband", "Scarf"),
            ("Snow", "Fierce", "Smirk", "Tracksuit", "", "Medal"),
            ("Ginger", "Puppy", "TongueOut", "Hoodie", "Beanie", ""),
            ("Patchwork", "Focused", "Buckteeth", "Bathrobe", "StrawHat", "BellCollar"),
            ("Golden", "Starry", "Growl", "Tuxedo", "FeatherCap", "Glasses"),
            ("Midnight", "OddPair", "Pout", "KnightArmor", "Crown", "Bandana"),
        ];
        var labelledPictures = new List<(string, SKBitmap)>();
        foreach (var (fur, eyes, mouth, clothes, headwear, accessory) in looks)
            labelledPictures.Add((fur, RenderKorvu(new Korvu_LocalData
            {
                fur = fur, eyes = eyes, mouth = mouth, clothes = clothes, headwear = headwear, accessory = accessory,
            }, 600, 600)));
        AssertAllDiffer(labelledPictures, minDifferingPixelShare: 0.04f);
        KorvuPictureRenderer.SaveSheet("close-ups", columnCount: 3, labelledPictures);
    }

    /// <summary>
    /// Destroys the Korvu before returning, so that the next picture shows only its own. The bitmap
    /// is passed on to the caller.
    /// </summary>
    SKBitmap RenderKorvu(Korvu_LocalData look, int width, int height)
    {
        var korvu = renderer.AddKorvu(look);
        renderer.StepFor(0.1f);
        var picture = renderer.Render(width, height);
        korvu.Object.DestroyNow();
        return picture;
    }

    SKBitmap RenderStillPortrait(RT_KorvuRender3D portraitRenderer, Korvu_LocalData look)
    {
        using var texture = new RenderTexture("Portrait", 256, 256);
        // The task is not awaited, because StepFor has to drive it. It must be complete after 0.2
        // seconds of game time.
        var portraitTask = portraitRenderer.StaticRender(texture, look);
        renderer.StepFor(0.2f);
        Assert.True(portraitTask.IsCompletedSuccessfully);
        // The pixels are read before the using declaration disposes the texture.
        return texture.ReadPixels();
    }

    /// <summary>
    /// The discard lets a switch expression serve as a statement. The last arm takes Accessory, but
    /// also any category not named above it.
    /// </summary>
    static void SetTrait(Korvu_LocalData look, string category, string value) => _ = category switch
    {
        AttributeTraits.Fur => look.fur = value,
        AttributeTraits.Eyes => look.eyes = value,
        AttributeTraits.Mouth => look.mouth = value,
        AttributeTraits.Clothes => look.clothes = value,
        AttributeTraits.Headwear => look.headwear = value,
        _ => look.accessory = value,
    };

    static void AssertAllDiffer(List<(string Name, SKBitmap Picture)> pictures, float minDifferingPixelShare)
    {
        // With j below i, each pair is compared once and no picture with itself: 48 pictures make
        // 1128 comparisons.
        for (var i = 0; i < pictures.Count; i++)
            for (var j = 0; j < i; j++)
            {
                var share = GetDifferingShare(pictures[i].Picture, pictures[j].Picture);
                Assert.True(share > minDifferingPixelShare,
                    $"'{pictures[i].Name}' looks like '{pictures[j].Name}': only {share:P1} of the picture differs.");
            }
    }

    /// <summary>
    /// Compares with the first frame and not with the previous one, so slow movements add up. One
    /// frame that differs in more than 1% of its pixels is enough.
    /// </summary>
    static void AssertMoves(KorvuAnimationType animation, List<(string, SKBitmap Picture)> frames) =>
        Assert.True(frames.Skip(1).Max(frame => GetDifferingShare(frame.Picture, frames[0].Picture)) > 0.01f,
            $"{animation} does not move.");

    /// <summary>
    /// Returns the share of differing pixels, from 0 to 1. Both bitmaps must have the same size and
    /// four bytes per pixel, of which the fourth is ignored. Small deviations do not count: three
    /// channels that are off by 20 give 60, which is still equal, while 21 each give 63.
    /// </summary>
    static float GetDifferingShare(SKBitmap first, SKBitmap second)
    {
        var firstBytes = first.GetPixelSpan();
        var secondBytes = second.GetPixelSpan();
        var differentPixelCount = 0;
        for (var i = 0; i < firstBytes.Length; i += 4)
            if (Math.Abs(firstBytes[i] - secondBytes[i]) + Math.Abs(firstBytes[i + 1] - secondBytes[i + 1])
                + Math.Abs(firstBytes[i + 2] - secondBytes[i + 2]) > 60)
                differentPixelCount++;
        // The length is in bytes, hence the factor 4: 328 differing pixels in a 256 by 128 picture
        // give 328 * 4 / 131072, about 0.01.
        return differentPixelCount * 4f / firstBytes.Length;
    }
}
