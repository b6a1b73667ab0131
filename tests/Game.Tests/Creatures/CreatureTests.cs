/*
 * Exercises a creature from the outside: the tests dress it, play animations, run frames and check
 * what can be seen afterwards. xUnit makes a new instance of the class for each test case, so each
 * one gets its own world and creature from the constructor, and Dispose ends that world. Time
 * moves forward through world.RunFrame, called directly, by StepFor or by the local DragPointer. A
 * result that is read without running a frame must already be in place when the call before it
 * returns.
 */
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Creatures.Motions;

namespace Korvu.Game.Tests.Creatures;

public sealed class CreatureTests : IDisposable
{
    readonly World world = new();
    readonly KorvuController creature;

    public CreatureTests()
    {
        // The constructor runs for each test case in the same process, so Register has to cope
        // with repeated calls.
        TraitTemplates.Register();
        creature = KorvuModel.CreateTemplate(KorvuAreas.InGame).Instantiate<KorvuController>();
    }

    KorvuBuilderController Builder => creature.KorvuBuilderManager;

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_creature_is_rebuilt_only_for_another_look_object()
    {
        var look = CreateFullLook();
        Builder.BuildFullKorvu(look, force: false);
        // Keeps the list object itself, because the checks below compare identity: a rebuild has
        // to put a new list in place, not refill this one. The six entries match the six slots
        // filled by CreateFullLook.
        var firstTraits = Builder.korvuTraitObjects;
        Assert.Equal(6, firstTraits.Count);
        Assert.Equal("Crown", Builder.korvuAudio!.headwear);

        Builder.BuildFullKorvu(look, force: false);
        Assert.Same(firstTraits, Builder.korvuTraitObjects);
        // Force is still false, so the new look object alone causes the rebuild, although it is
        // made from the same look.
        Builder.BuildFullKorvu(new Korvu_LocalData(look), force: false);
        Assert.NotSame(firstTraits, Builder.korvuTraitObjects);
        world.RunFrame(0.02f);
        Assert.All(firstTraits, trait => Assert.False(trait.IsAlive()));
    }

    [Fact]
    public void A_single_trait_is_added_to_the_existing_ones()
    {
        var look = CreateFullLook();
        Builder.BuildFullKorvu(look, force: false);
        Builder.BuildKorvuIndividually(look, AttributeTraits.Headwear);
        Assert.Equal(7, Builder.korvuTraitObjects.Count);
    }

    [Fact]
    public void A_removed_trait_leaves_nothing_on_the_body()
    {
        var body = creature.GetKorvuRenderData(KorvuRenders.Body)![0];
        var original = (body.Mesh, body.Material);
        Builder.BuildFullKorvu(new Korvu_LocalData { fur = "Golden" }, force: false);
        Assert.True(body.Material!.HasKeyword("SHIMMER"));
        Builder.BuildFullKorvu(new Korvu_LocalData { fur = "Caramel" }, force: false);
        Assert.False(body.Material!.HasKeyword("SHIMMER"));
        // Two furs were put on in a row. A backup renewed by each build would hold the Golden body
        // here, and the comparison would fail.
        Builder.CleanUp();
        Assert.Equal(original, (body.Mesh, body.Material));
    }

    [Fact]
    public void A_part_with_its_own_skeleton_uses_the_creatures_skeleton_instead()
    {
        var body = (SkinnedMeshRenderer)creature.GetKorvuRenderData(KorvuRenders.Body)![0];
        var binder = Builder.accessoryBinder;
        var otherRootBone = new SceneObject("Hips");
        body.Bind(new Skeleton(otherRootBone));
        binder.RemapBonesWithCleanup();
        // The first call moves the body to the creature's bones and destroys the foreign ones. By
        // now the body already uses the creature's own root bone, which must not be taken for a
        // leftover.
        binder.RemapBonesWithCleanup();
        world.RunFrame(0.02f);
        Assert.False(otherRootBone.IsAlive());
        Assert.Same(binder.rootBone, body.RootBone);
        Assert.True(binder.rootBone.IsAlive());
    }

    [Fact]
    public void A_creature_dressed_while_hidden_moves_together_with_its_clothes()
    {
        creature.Object.SetActive(false);
        Builder.BuildFullKorvu(new Korvu_LocalData
        {
            fur = "Sandy", eyes = "Puppy", mouth = "Growl", clothes = "Bathrobe",
        }, force: false);
        creature.Object.SetActive(true);
        // No frame runs between the activation and this check, so the bones must be remapped by
        // the time SetActive returns. Body and clothes alike have to share the binder's root bone.
        Assert.All(creature.Object.GetAllInChildren<SkinnedMeshRenderer>(),
            renderer => Assert.Same(Builder.accessoryBinder.rootBone, renderer.RootBone));
    }

    [Fact]
    public void Every_animation_reports_its_start_and_returns_to_idle()
    {
        var animations = creature.korvuAnimationController;
        var reportedStates = new List<KorvuAnimationType>();
        animations.OnStateChanged += (state, _, _) => reportedStates.Add(state);
        // Idle takes part too, as only None is left out. Each request comes one frame after the
        // previous one, so it may have to interrupt an animation that is still playing.
        foreach (var animation in Enum.GetValues<KorvuAnimationType>()
            .Where(animation => animation != KorvuAnimationType.None))
        {
            reportedStates.Clear();
            animations.PlayAnimation(animation, 0, uniqueSubState: true);
            world.RunFrame(0.02f);
            Assert.Equal([animation], reportedStates);
        }
        StepFor(4);
        Assert.Equal(KorvuAnimationType.Idle, animations.currentState);
    }

    [Fact]
    public void The_animation_None_changes_nothing()
    {
        var animations = creature.korvuAnimationController;
        animations.PlayAnimation(KorvuAnimationType.Emote, 9, uniqueSubState: true);
        animations.PlayAnimation(KorvuAnimationType.None, 4, uniqueSubState: true);
        // The 9 is a marker: if None were handled like the emote, its 4 would be here.
        Assert.Equal(9, animations.animator!.GetInteger(KorvuAnimationController.UniqueSubStateIDPrefix));
    }

    [Fact]
    public void A_soft_hit_plays_a_random_variant_instead_of_the_requested_one()
    {
        var animations = creature.korvuAnimationController;
        animations.PlayAnimation(KorvuAnimationType.Emote, 9, uniqueSubState: true);
        animations.PlayAnimation(KorvuAnimationType.SoftHit, 7, uniqueSubState: true);
        // The range excludes both the requested 7 and the 9 left by the emote, so the value must
        // have been newly chosen.
        Assert.InRange(animations.animator!.GetInteger(KorvuAnimationController.UniqueSubStateIDPrefix), 0, 2);
    }

    [Fact]
    public void The_face_shows_a_hit_until_its_animation_ends()
    {
        Builder.BuildFullKorvu(new Korvu_LocalData { eyes = "Bright" }, force: false);
        var face = creature.Object.GetInChildren<KorvuFace>()!;
        creature.korvuAnimationController.PlayAnimation(KorvuAnimationType.HardHit, 0, uniqueSubState: true);
        StepFor(0.2f);
        Assert.Equal((Mood.Hurt, true), (face.Mood, face.moodRenderer.Object.IsActive));
        Assert.True(face.lips.LocalScale.X < 0.01f);
        StepFor(2);
        Assert.Equal((Mood.None, false), (face.Mood, face.moodRenderer.Object.IsActive));
        Assert.Equal(System.Numerics.Vector3.One, face.lips.LocalScale);
    }

    /// <summary>
    /// An empty mask allows all variants. In a match, the calm variant 5 replaces the lively variant 2.
    /// </summary>
    [Theory]
    [InlineData(50, new int[0], 1)]
    [InlineData(51, new int[0], 5)]
    [InlineData(0, new[] { 2 }, 5)]
    [InlineData(80, new[] { 1, 4 }, 4)]
    public void A_random_variant_is_allowed_by_the_mask_and_calm_in_a_match(int roll, int[] mask, int expected)
    {
        // The entries reach up to 50 for variant 1, 75 for 2 and 100 for 4, bounds included. Roll
        // 50 gives 1, while 51 gives 2, which becomes 5 because the creature is in a match. With
        // the mask {2}, roll 0 passes over variant 1 and lands on 2, so again 5. Roll 80 with {1,
        // 4} is beyond the bound of 1 and gives 4.
        var variantChooser = CreateVariantChooser(roll, mask);
        EnterState(variantChooser);
        Assert.Equal(expected, variantChooser.substate);
    }

    [Fact]
    public void A_requested_variant_is_played_once_instead_of_a_random_one()
    {
        var variantChooser = CreateVariantChooser(roll: 0, []);
        // Roll 0 would choose variant 1, so the 4 can only come from the request. The second entry
        // gives 1 again, which shows that the first one used the request up.
        variantChooser.overrideSubState = 4;
        EnterState(variantChooser);
        Assert.Equal(4, variantChooser.substate);
        EnterState(variantChooser);
        Assert.Equal(1, variantChooser.substate);
    }

    [Fact]
    public void A_requested_variant_of_the_idle_animation_plays_at_once()
    {
        var animations = creature.korvuAnimationController;
        animations.PlayAnimation(KorvuAnimationType.Idle, 3, uniqueSubState: false);
        StepFor(0.1f);
        Assert.Equal((KorvuAnimationType.Idle, 3), (animations.currentState, animations.uniqueSubStateID));
    }

    [Fact]
    public void An_expression_appears_only_during_its_animation_and_disappears_with_its_trait()
    {
        var trait = new SceneObject("trait", creature.Object).Add<KorvuTraitBuilder_TraitAnimationOverlay>(overlay =>
        {
            overlay.AnimationOverlay = KorvuTraitAnimationOverlays.Growl;
            overlay.animationActivation = [new()
            {
                type = KorvuAnimationType.Victory, subStates = [1], allAllowedAreas = [KorvuAreas.InGame],
            }];
        });
        trait.AssignController(Builder);
        var animations = creature.korvuAnimationController;
        bool IsGrowling() => animations.animator!.GetBool("Growl_Trait_Switch");

        animations.ChangeState(KorvuAnimationType.Victory, 0);
        Assert.False(IsGrowling());
        animations.ChangeState(KorvuAnimationType.Victory, 1);
        Assert.True(IsGrowling());
        trait.CleanUp();
        Assert.False(IsGrowling());
        // Entering the matching variant again shows that the trait no longer reacts to state
        // changes, beyond having reset the switch once.
        animations.ChangeState(KorvuAnimationType.Victory, 1);
        Assert.False(IsGrowling());
    }

    [Fact]
    public void Particles_follow_their_bone_and_appear_only_during_their_animation()
    {
        var particles = new SceneObject("sparks");
        var trait = new SceneObject("trait", creature.Object)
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
        Assert.Equal("Mouth", particles.Parent!.Name);
        StepFor(2.5f);
        Assert.False(particles.IsActive);
        creature.korvuAnimationController.PlayAnimation(KorvuAnimationType.Sitting, 0, uniqueSubState: true);
        StepFor(1.2f);
        Assert.True(particles.IsActive);
        trait.CleanUp();
        world.RunFrame(0.02f);
        Assert.False(particles.IsAlive());
    }

    [Fact]
    public void A_long_pat_counts_once()
    {
        var patCount = 0;
        var patController = new SceneObject("stage").Add<UI_MainMenu_KorvuPatController>(newController =>
            (newController.korvuController, newController.fxPat) =
                (creature, new SceneObject("hearts", null, active: false)));
        patController.OnPat += () => patCount++;
        patController.SetKorvuAnimController();
        DragPointer(seconds: 0.1f, speed: 0);
        patController.PatKavomari();
        DragPointer(1, speed: 300);
        Assert.Equal((1, true), (patCount, patController.fxPat.IsActive));
        // The pointer stays pressed but rests, which ends the pat. The next stroke therefore
        // counts as a second one, without another call to PatKavomari.
        DragPointer(0.3f, speed: 0);
        Assert.False(patController.fxPat.IsActive);
        DragPointer(1, speed: 300);
        Assert.Equal(2, patCount);
        world.Input.SetPointer(default, pressed: false);
        StepFor(1.5f);
        Assert.False(patController.fxPat.IsActive);
        Assert.Equal(KorvuAnimationType.Idle, creature.korvuAnimationController.currentState);

        void DragPointer(float seconds, float speed)
        {
            // The pointer moves before each frame, so that the frame sees the change. Each
            // position builds on the last one, so a stroke continues where the previous one ended.
            for (; seconds > 0; seconds -= 0.02f)
            {
                world.Input.SetPointer(world.Input.PointerPosition + new System.Numerics.Vector2(speed * 0.02f, 0),
                    pressed: true);
                world.RunFrame(0.02f);
            }
        }
    }

    static Korvu_LocalData CreateFullLook() => new()
    {
        fur = "Snow", eyes = "Wink", mouth = "Grin", clothes = "Gi", headwear = "Crown", accessory = "Scarf",
    };

    /// <summary>
    /// The second number of each entry is a running upper bound, not a share: 50, 75 and 100 mean
    /// shares of roughly 50, 25 and 25. Roll returns the given number in place of a random one,
    /// which makes the choice repeatable.
    /// </summary>
    Ani_SetRandomSubStateChance CreateVariantChooser(int roll, int[] mask) => new()
    {
        allSubStateChances = [new(1, 50), new(2, 75), new(4, 100)], mask = [.. mask],
        korvuController = creature, Roll = () => roll,
    };

    /// <summary>
    /// Calls the behaviour directly, without the animator entering a state. The state is null, so
    /// this works only as long as OnEnter does not use it.
    /// </summary>
    void EnterState(Ani_SetRandomSubStateChance variantChooser) =>
        variantChooser.OnEnter(creature.korvuAnimationController.animator!, null!, 0);

    void StepFor(float seconds)
    {
        // Runs whole steps, so the simulated time can exceed the request by up to one step: 0.05
        // seconds take three frames, 0.06 in all.
        for (; seconds > 0; seconds -= 0.02f)
            world.RunFrame(0.02f);
    }
}
