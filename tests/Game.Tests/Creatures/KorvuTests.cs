/*
 * Checks one rule of a Korvu per test, from changing its look to animations, face, trait effects
 * and pats. Each test case runs on its own instance of the class, so it starts with a fresh world
 * and a Korvu that is set up for a match and has not been given a look yet. The helpers after the
 * tests make looks, traits, variant choosers and pat controllers, with fixed numbers in place of
 * chance. Time passes only through world.RunFrame, which RunSeconds and DragPointer call in steps
 * of 0.02 seconds.
 */
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Creatures.Motions;

namespace Korvu.Game.Tests.Creatures;

public sealed class KorvuTests : IDisposable
{
    readonly World world = new();
    readonly KorvuController korvu;

    public KorvuTests()
    {
        TraitTemplates.Register();
        korvu = KorvuModel.CreateTemplate(KorvuAreas.InGame).Instantiate<KorvuController>();
    }

    KorvuBuilderController Builder => korvu.KorvuBuilderManager;

    public void Dispose() => world.Dispose();

    [Fact]
    public void Setting_the_current_look_again_changes_nothing()
    {
        var look = CreateLookWithAllTraits();
        Builder.BuildFullKorvu(look, force: false);
        var traits = Builder.korvuTraitObjects;
        Builder.BuildFullKorvu(look, force: false);
        Assert.Same(traits, Builder.korvuTraitObjects);
    }

    [Fact]
    public void A_new_look_removes_all_old_traits()
    {
        Builder.BuildFullKorvu(CreateLookWithAllTraits(), force: false);
        // Holds on to the old list, since the builder refers to a new one after the next build.
        // Its six entries stand for the six slots that CreateLookWithAllTraits fills.
        var oldTraits = Builder.korvuTraitObjects;
        Assert.Equal(6, oldTraits.Count);

        // This look fills only the fur slot, so the other five traits have to go without a
        // successor.
        Builder.BuildFullKorvu(new Korvu_LocalData { fur = "Caramel" }, force: false);
        Assert.NotSame(oldTraits, Builder.korvuTraitObjects);
        world.RunFrame(0.02f);
        Assert.All(oldTraits, trait => Assert.False(trait.IsAlive()));
    }

    [Fact]
    public void The_audio_component_knows_the_Korvus_headwear()
    {
        Builder.BuildFullKorvu(CreateLookWithAllTraits(), force: false);
        Assert.Equal("Crown", Builder.korvuAudio!.headwear);
    }

    [Fact]
    public void Adding_a_single_trait_keeps_the_existing_traits()
    {
        var look = CreateLookWithAllTraits();
        Builder.BuildFullKorvu(look, force: false);
        Builder.BuildKorvuIndividually(look, AttributeTraits.Headwear);
        // The old crown stays beside the new one.
        Assert.Equal(7, Builder.korvuTraitObjects.Count);
    }

    [Fact]
    public void The_body_shimmers_only_until_its_golden_fur_is_replaced()
    {
        var body = korvu.GetKorvuRenderData(KorvuRenders.Body)![0];
        Builder.BuildFullKorvu(new Korvu_LocalData { fur = "Golden" }, force: false);
        Assert.True(body.Material!.HasKeyword("SHIMMER"));
        Builder.BuildFullKorvu(new Korvu_LocalData { fur = "Caramel" }, force: false);
        Assert.False(body.Material!.HasKeyword("SHIMMER"));
    }

    [Fact]
    public void Removing_all_traits_restores_the_original_body()
    {
        var body = korvu.GetKorvuRenderData(KorvuRenders.Body)![0];
        // Saved before the first fur. Two furs follow, so a backup renewed by each build would
        // hold the Golden body at CleanUp and fail the comparison.
        var (originalMesh, originalMaterial) = (body.Mesh, body.Material);
        Builder.BuildFullKorvu(new Korvu_LocalData { fur = "Golden" }, force: false);
        Builder.BuildFullKorvu(new Korvu_LocalData { fur = "Caramel" }, force: false);
        Builder.CleanUp();
        Assert.Equal((originalMesh, originalMaterial), (body.Mesh, body.Material));
    }

    [Fact]
    public void A_mesh_with_its_own_skeleton_is_attached_to_the_Korvus_skeleton()
    {
        var body = (SkinnedMeshRenderer)korvu.GetKorvuRenderData(KorvuRenders.Body)![0];
        var binder = Builder.accessoryBinder;
        var otherRootBone = new SceneObject("Hips");
        // Plays the part of a mesh that brings its own bones: the body now hangs on Hips, and the
        // binder has to move it back and destroy Hips.
        body.Bind(new Skeleton(otherRootBone));
        binder.RemapBonesWithCleanup();
        // A second call must not destroy the Korvu's skeleton.
        binder.RemapBonesWithCleanup();
        world.RunFrame(0.02f);
        Assert.False(otherRootBone.IsAlive());
        Assert.Same(binder.rootBone, body.RootBone);
        Assert.True(binder.rootBone.IsAlive());
    }

    [Fact]
    public void Clothes_put_on_a_hidden_Korvu_move_with_its_body()
    {
        korvu.Object.SetActive(false);
        Builder.BuildFullKorvu(new Korvu_LocalData
        {
            fur = "Sandy", eyes = "Puppy", mouth = "Growl", clothes = "Bathrobe",
        }, force: false);
        // The Korvu was inactive during the build, so work that waits for activation must be done
        // when this call returns: the check below follows without a frame.
        korvu.Object.SetActive(true);
        Assert.All(korvu.Object.GetAllInChildren<SkinnedMeshRenderer>(),
            renderer => Assert.Same(Builder.accessoryBinder.rootBone, renderer.RootBone));
    }

    [Fact]
    public void Every_animation_reports_its_start()
    {
        var animations = korvu.korvuAnimationController;
        var reportedStates = new List<KorvuAnimationType>();
        animations.OnStateChanged += (state, _, _) => reportedStates.Add(state);
        foreach (var animation in AllAnimations)
        {
            reportedStates.Clear();
            animations.PlayAnimation(animation, subState: 0, uniqueSubState: true);
            world.RunFrame(0.02f);
            Assert.Equal([animation], reportedStates);
        }
    }

    [Fact]
    public void A_Korvu_is_idle_after_its_last_animation()
    {
        var animations = korvu.korvuAnimationController;
        foreach (var animation in AllAnimations)
        {
            animations.PlayAnimation(animation, subState: 0, uniqueSubState: true);
            world.RunFrame(0.02f);
        }
        // The loop gives each animation one frame before the next replaces it, so only the last
        // one has to run out in these 4 seconds, which are about 200 frames.
        RunSeconds(4);
        Assert.Equal(KorvuAnimationType.Idle, animations.currentState);
    }

    [Fact]
    public void The_animation_None_changes_nothing()
    {
        var animations = korvu.korvuAnimationController;
        // Puts a known 9 into the animator. If None were treated like this emote, its 4 would
        // replace the 9.
        animations.PlayAnimation(KorvuAnimationType.Emote, subState: 9, uniqueSubState: true);
        animations.PlayAnimation(KorvuAnimationType.None, subState: 4, uniqueSubState: true);
        Assert.Equal(9, animations.animator!.GetInteger(KorvuAnimationController.UniqueSubStateIDPrefix));
    }

    [Fact]
    public void A_soft_hit_plays_a_random_variant_instead_of_the_requested_one()
    {
        var animations = korvu.korvuAnimationController;
        animations.PlayAnimation(KorvuAnimationType.Emote, subState: 9, uniqueSubState: true);
        animations.PlayAnimation(KorvuAnimationType.SoftHit, subState: 7, uniqueSubState: true);
        Assert.InRange(animations.animator!.GetInteger(KorvuAnimationController.UniqueSubStateIDPrefix), 0, 2);
    }

    [Fact]
    public void The_face_looks_hurt_until_the_hit_animation_ends()
    {
        Builder.BuildFullKorvu(new Korvu_LocalData { eyes = "Bright" }, force: false);
        var face = korvu.Object.GetInChildren<KorvuFace>()!;
        korvu.korvuAnimationController.PlayAnimation(KorvuAnimationType.HardHit, subState: 0, uniqueSubState: true);
        RunSeconds(0.2f);
        Assert.Equal((Mood.Hurt, true), (face.Mood, face.moodFaceRenderer.Object.IsActive));
        // The lips are hidden by shrinking them, so the end of the hit has to bring back a scale
        // of exactly One.
        Assert.True(face.lips.LocalScale.X < 0.01f);
        RunSeconds(2);
        Assert.Equal((Mood.None, false), (face.Mood, face.moodFaceRenderer.Object.IsActive));
        Assert.Equal(System.Numerics.Vector3.One, face.lips.LocalScale);
    }

    [Theory]
    [InlineData(50, new[] { 1, 2, 4 }, 1)]
    [InlineData(80, new[] { 1, 2, 4 }, 4)]
    [InlineData(0, new[] { 4 }, 4)]
    public void A_random_number_chooses_one_of_the_allowed_variants(
        int randomNumber, int[] allowedVariants, int expectedVariant)
    {
        // The bounds are 50, 75 and 100 for the variants 1, 2 and 4, and a number equal to a bound
        // still belongs to it, so 50 gives 1 and 80 gives 4. When only 4 is allowed, even 0 gives
        // 4, because the entries for 1 and 2 are passed over.
        var variantChooser = CreateVariantChooser(randomNumber, allowedVariants);
        EnterState(variantChooser);
        Assert.Equal(expectedVariant, variantChooser.substate);
    }

    [Theory]
    [InlineData(KorvuAreas.MainMenu, 2)]
    [InlineData(KorvuAreas.InGame, 5)]
    public void A_calm_idle_variant_replaces_a_lively_one_in_a_match(KorvuAreas area, int expectedVariant)
    {
        // Replaces the area given in the constructor before the variant is chosen. The number 51
        // lies just past the bound of 50, so it picks variant 2 in both cases; in a match, 5 takes
        // its place.
        korvu.korvuArea = area;
        var variantChooser = CreateVariantChooser(randomNumber: 51, allowedVariants: []);
        EnterState(variantChooser);
        Assert.Equal(expectedVariant, variantChooser.substate);
    }

    [Fact]
    public void A_requested_variant_is_played_once_instead_of_a_random_one()
    {
        var variantChooser = CreateVariantChooser(randomNumber: 0, allowedVariants: []);
        // The number 0 alone would give 1. So the first result of 4 comes from the request, and
        // the later 1 shows that entering the state used it up.
        variantChooser.overrideSubState = 4;
        EnterState(variantChooser);
        Assert.Equal(4, variantChooser.substate);
        EnterState(variantChooser);
        Assert.Equal(1, variantChooser.substate);
    }

    [Fact]
    public void A_requested_variant_of_the_idle_animation_plays_at_once()
    {
        var animations = korvu.korvuAnimationController;
        animations.PlayAnimation(KorvuAnimationType.Idle, subState: 3, uniqueSubState: false);
        RunSeconds(0.1f);
        Assert.Equal((KorvuAnimationType.Idle, 3), (animations.currentState, animations.uniqueSubStateID));
    }

    [Fact]
    public void A_Korvu_growls_only_in_the_animation_variant_chosen_by_its_trait()
    {
        AddVictoryGrowlTrait(variant: 1);
        // Animation and area fit here, but variant 0 does not. The switch is read without running
        // a frame, so state changes have to act within the call.
        korvu.korvuAnimationController.ChangeState(KorvuAnimationType.Victory, subState: 0);
        Assert.False(IsGrowling);
        korvu.korvuAnimationController.ChangeState(KorvuAnimationType.Victory, subState: 1);
        Assert.True(IsGrowling);
    }

    [Fact]
    public void A_growl_ends_when_its_trait_is_removed()
    {
        var trait = AddVictoryGrowlTrait(variant: 1);
        korvu.korvuAnimationController.ChangeState(KorvuAnimationType.Victory, subState: 1);
        trait.CleanUp();
        Assert.False(IsGrowling);
        // A reset switch alone would not prove much, so the matching variant is entered once more:
        // the trait must have stopped reacting to state changes.
        korvu.korvuAnimationController.ChangeState(KorvuAnimationType.Victory, subState: 1);
        Assert.False(IsGrowling);
    }

    [Fact]
    public void Particles_are_attached_to_their_bone()
    {
        var particles = new SceneObject("sparks");
        AddMouthParticleTrait(particles);
        // The particles were created without a parent, so they can only have been attached by the
        // helper's call to AssignController.
        Assert.Equal("Mouth", particles.Parent!.Name);
    }

    [Fact]
    public void Particles_appear_only_during_their_animation()
    {
        var particles = new SceneObject("sparks");
        AddMouthParticleTrait(particles);
        // Long enough for two of the trait's checks. With a chance of 1, the particles would have
        // shown by now if the playing animation were ignored.
        RunSeconds(2.5f);
        Assert.False(particles.IsActive);
        korvu.korvuAnimationController.PlayAnimation(KorvuAnimationType.Sitting, subState: 0, uniqueSubState: true);
        // The trait checks only once a second whether the animation plays.
        RunSeconds(1.2f);
        Assert.True(particles.IsActive);
    }

    [Fact]
    public void Particles_are_destroyed_when_their_trait_is_removed()
    {
        var particles = new SceneObject("sparks");
        var trait = AddMouthParticleTrait(particles);
        korvu.korvuAnimationController.PlayAnimation(KorvuAnimationType.Sitting, subState: 0, uniqueSubState: true);
        RunSeconds(1.2f);
        // The particles hang on a bone of the Korvu, which lives on, so the trait has to destroy
        // them itself.
        trait.CleanUp();
        world.RunFrame(0.02f);
        Assert.False(particles.IsAlive());
    }

    [Fact]
    public void A_new_pat_is_counted_only_after_a_pause()
    {
        var patCount = 0;
        var patController = StartDetectingPats();
        patController.OnPatStarted += () => patCount++;
        DragPointer(seconds: 1, speed: 300);
        Assert.Equal((1, true), (patCount, patController.fxPat.IsActive));
        // The pointer stays pressed but rests, which ends the pat, so the next stroke counts again
        // without another call to PatKavomari.
        DragPointer(seconds: 0.3f, speed: 0);
        Assert.False(patController.fxPat.IsActive);
        DragPointer(seconds: 1, speed: 300);
        Assert.Equal(2, patCount);
    }

    [Fact]
    public void A_pat_ends_when_the_pointer_is_released()
    {
        var patController = StartDetectingPats();
        DragPointer(seconds: 1, speed: 300);
        world.Input.SetPointer(default, isPressed: false);
        RunSeconds(1.5f);
        Assert.False(patController.fxPat.IsActive);
        Assert.Equal(KorvuAnimationType.Idle, korvu.korvuAnimationController.currentState);
    }

    /// <summary>
    /// Evaluated anew at each use, in the order of the enum's values. Idle is included, as only
    /// None is left out.
    /// </summary>
    static IEnumerable<KorvuAnimationType> AllAnimations =>
        Enum.GetValues<KorvuAnimationType>().Where(animation => animation != KorvuAnimationType.None);

    bool IsGrowling => korvu.korvuAnimationController.animator!.GetBool("Growl_Trait_Switch");

    KorvuTraitBuilder_TraitAnimationOverlay AddVictoryGrowlTrait(int variant)
    {
        var trait = new SceneObject("trait", korvu.Object).Add<KorvuTraitBuilder_TraitAnimationOverlay>(overlay =>
        {
            overlay.AnimationOverlay = KorvuTraitAnimationOverlays.Growl;
            // The growl is tied to three things together: Victory, the given variant and the area,
            // which is the one the Korvu is created for.
            overlay.animationActivation = [new()
            {
                type = KorvuAnimationType.Victory, subStates = [variant], allAllowedAreas = [KorvuAreas.InGame],
            }];
        });
        trait.AssignController(Builder);
        return trait;
    }

    KorvuTraitBuilder_ParticleController AddMouthParticleTrait(SceneObject particles)
    {
        var trait = new SceneObject("trait", korvu.Object)
            .Add<KorvuTraitBuilder_ParticleController>(newTrait => newTrait.allParticleData =
            [
                new()
                {
                    boneData = [new(KorvuBones.Mouth, particles)],
                    animationData =
                        [new() { allAllowedAreas = [KorvuAreas.InGame],
                            animationActivation = KorvuAnimationType.Sitting, activeChance = 1,
                            activeDuration = new(0.5f, 0.5f) }],
                },
            ]);
        trait.AssignController(Builder);
        return trait;
    }

    static Korvu_LocalData CreateLookWithAllTraits() => new()
    {
        fur = "Snow", eyes = "Wink", mouth = "Grin", clothes = "Gi", headwear = "Crown", accessory = "Scarf",
    };

    /// <summary>
    /// An empty allowedVariants permits each variant. The second number of an entry is a running
    /// upper bound, so the variants 1, 2 and 4 cover the numbers up to 50, up to 75 and up to 100.
    /// </summary>
    Ani_SetRandomSubStateChance CreateVariantChooser(int randomNumber, int[] allowedVariants) => new()
    {
        allSubStateChances = [new(1, 50), new(2, 75), new(4, 100)], mask = [.. allowedVariants],
        korvuController = korvu, Roll = () => randomNumber,
    };

    /// <summary>
    /// Enters the state by hand instead of through the animator. With a null state, this works only
    /// while OnEnter does not use it.
    /// </summary>
    void EnterState(Ani_SetRandomSubStateChance variantChooser) =>
        variantChooser.OnEnter(korvu.korvuAnimationController.animator!, state: null!, layerIndex: 0);

    UI_MainMenu_KorvuPatController StartDetectingPats()
    {
        // The hearts start inactive, so finding fxPat active later shows that the controller
        // switched it on.
        var patController = new SceneObject("stage").Add<UI_MainMenu_KorvuPatController>(newController =>
            (newController.korvuController, newController.fxPat) =
                (korvu, new SceneObject("hearts", parent: null, active: false)));
        patController.SetKorvuAnimController();
        DragPointer(seconds: 0.1f, speed: 0);
        patController.PatKavomari();
        return patController;
    }

    void DragPointer(float seconds, float speed)
    {
        // One second at speed 300 makes about 50 frames of 6 units each. The pointer moves before
        // its frame runs, so that frame sees the change; at speed 0 it is merely held down.
        for (; seconds > 0; seconds -= 0.02f)
        {
            world.Input.SetPointer(world.Input.PointerPosition + new System.Numerics.Vector2(speed * 0.02f, 0),
                isPressed: true);
            world.RunFrame(0.02f);
        }
    }

    void RunSeconds(float seconds)
    {
        // Runs whole steps, so the last one may go past the requested time by up to 0.02 seconds.
        for (; seconds > 0; seconds -= 0.02f)
            world.RunFrame(0.02f);
    }
}
