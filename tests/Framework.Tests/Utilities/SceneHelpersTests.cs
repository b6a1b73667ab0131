/*
 * Checks helpers that work on scene objects and components, along with the smoothing, attenuation
 * and projection maths used with them. The tests build small trees of scene objects in a world
 * that lasts for one test, and call a helper on them. Holder, at the end of the class, serves both
 * as the component that refers to others and as their target in the tests of references and
 * validation.
 */
using System.Numerics;
using Korvu.Engine.Scenes;
using Korvu.Utilities;
using Quorvell;
using Quorvell.Attributes;
using Quorvell.Utility;

namespace Korvu.Framework.Tests.Utilities;

public sealed class SceneHelpersTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_full_path_finds_an_inactive_child_even_without_includeInactive()
    {
        // The slashes at both ends of the path below make no difference to the search.
        var panel = new SceneObject("Panel", new SceneObject("Canvas"), active: false);
        Assert.Same(panel, GameObjectUtilities.FindFromPath("/Canvas/Panel/", _includeInactive: false));
    }

    /// <summary>
    /// There is no name between the slashes, so there is nothing to look for.
    /// </summary>
    [Fact]
    public void An_empty_path_leads_to_no_object() =>
        Assert.Null(GameObjectUtilities.FindFromPath("//", _includeInactive: true));

    [Fact]
    public void Two_dots_in_a_path_stand_for_any_number_of_levels()
    {
        var panel = new SceneObject("Panel", new SceneObject("Canvas"), active: false);
        var button = new SceneObject("Button", panel);
        // Two dots do not mean the parent here, as they would in a file path. In this path they
        // skip Canvas and Panel, and in the next one they skip Panel.
        Assert.Same(button, GameObjectUtilities.FindFromPath("../Button", _includeInactive: true));
        Assert.Same(button, GameObjectUtilities.FindFromPath("Canvas/../Button", _includeInactive: true));
    }

    [Fact]
    public void Two_dots_in_a_path_lead_to_inactive_objects_only_on_request()
    {
        var button = new SceneObject("Button", new SceneObject("Canvas"), active: false);
        Assert.Same(button, GameObjectUtilities.FindFromPath("../Button", _includeInactive: true));
        Assert.Null(GameObjectUtilities.FindFromPath("../Button", _includeInactive: false));
    }

    [Fact]
    public void A_path_must_not_end_with_two_dots()
    {
        // Two dots skip levels until the name after them is found, so a path that ends with them
        // has no target, even though Canvas exists.
        _ = new SceneObject("Canvas");
        Assert.Throws<InvalidOperationException>(
            () => GameObjectUtilities.FindFromPath("Canvas/..", _includeInactive: true));
    }

    [Fact]
    public void The_path_of_an_object_starts_at_the_root()
    {
        var panel = new SceneObject("Panel", new SceneObject("Canvas"));
        Assert.Equal("/Canvas/Panel/Button", Helpers.GetGameObjectPath(new SceneObject("Button", panel)));
    }

    [Fact]
    public void An_ignored_object_keeps_its_layer_but_its_descendants_do_not()
    {
        var canvas = new SceneObject("Canvas");
        var panel = new SceneObject("Panel", canvas);
        var button = new SceneObject("Button", panel);
        // Canvas is left out by a_includeSelf and panel by the ignored items, but the walk goes on
        // below panel and reaches button.
        Helpers.SetLayerRecursively(canvas, 5, a_includeSelf: false, a_ignoredItems: [panel]);
        Assert.Equal((0, 0, 5), (canvas.Layer, panel.Layer, button.Layer));
    }

    /// <summary>
    /// With a smoothing of 0.5, half of the distance is left after each second. After 2 seconds
    /// that is 10 * 0.5 * 0.5 = 2.5, so the value is 7.5.
    /// </summary>
    [Fact]
    public void Smoothing_covers_a_part_of_the_remaining_distance_every_second() =>
        Assert.Equal(7.5f, Helpers.ExponentialDecayLerp(0f, 10, deltaTime: 2, smoothing: 0.5f), 4);

    [Fact]
    public void Smoothing_does_not_depend_on_the_frame_rate()
    {
        // Half a second leaves about 0.707 of the distance, which gives about 2.93. The second
        // half leaves 0.707 of the remaining 7.07, so the value is 5, as after one step of a whole
        // second.
        var afterHalfASecond = Helpers.ExponentialDecayLerp(0f, 10, deltaTime: 0.5f, smoothing: 0.5f);
        var afterOneSecond = Helpers.ExponentialDecayLerp(afterHalfASecond, 10, deltaTime: 0.5f, smoothing: 0.5f);
        Assert.Equal(5f, afterOneSecond, 4);
    }

    /// <summary>
    /// The shorter way from 350 to 10 is 20 degrees upwards, and half of it leads to 360. The
    /// result is not wrapped to 0.
    /// </summary>
    [Fact]
    public void Smoothing_turns_an_angle_in_the_shorter_direction() =>
        Assert.Equal(360f, Helpers.ExponentialDecayLerpAngle(350, 10, deltaTime: 1, smoothing: 0.5f), 3);

    /// <summary>
    /// The target lies exactly at the radius of 10 in both cases, so the falloff alone makes the
    /// difference.
    /// </summary>
    [Theory]
    [InlineData(0, 0.25f)]
    [InlineData(0.2f, 0.0625f)]
    public void Attenuation_at_the_radius_is_reduced_by_the_falloff(float falloff, float expected) =>
        Assert.Equal(expected, Helpers.Attenuation_RadiusFalloff(
            _radius: 10, falloff, _fromPos: Vector3.Zero, _toPos: new(10, 0, 0)), 4);

    /// <summary>
    /// The value is 1 at the inner radius of 2, falls to 0.25 at the outer radius of 10, and is not
    /// limited to 1 closer in. The last argument of Assert.Equal rounds to 2 decimals.
    /// </summary>
    [Theory]
    [InlineData(0, 1.78f)]
    [InlineData(2, 1)]
    [InlineData(10, 0.25f)]
    public void Attenuation_exceeds_one_only_within_the_inner_radius(float distance, float expected) =>
        Assert.Equal(expected, Helpers.Attenuation_InnerOuterRadiusFalloff(
            _outerRadius: 10, _innerRadius: 2, _falloff: 0, _fromPos: Vector3.Zero, _toPos: new(distance, 0, 0)), 2);

    /// <summary>
    /// The dot product is 3 * 0 + 4 * 2 = 8, and dividing it by the direction's length of 2 gives
    /// 4.
    /// </summary>
    [Fact]
    public void A_projection_does_not_depend_on_the_length_of_the_direction() =>
        Assert.Equal(4, Helpers.ScalarProjection(vecX: 3, vecY: 4, dirX: 0, dirY: 2, isDirNormalised: false));

    [Fact]
    public void A_component_is_listed_once_for_each_field_that_refers_to_the_target()
    {
        var target = new SceneObject("target").Add<Holder>();
        var holder = new SceneObject("holder").Add<Holder>();
        holder.OtherHolders = [target, null, target];
        holder.SetPrivateField(target);
        // The holder appears once for OtherHolders, although the array contains the target twice,
        // and once more for the private field.
        Assert.Equal([holder, holder], ReferenceFinder.FindObjectsReferencingObject(target));
    }

    [Fact]
    public void The_indexes_of_an_object_in_a_collection_are_found()
    {
        var target = new SceneObject("target").Add<Holder>();
        new SceneObject("holder").Add<Holder>().OtherHolders = [target, null, target];
        var referringField = ReferenceFinder.GetFieldsReferencingTarget(target)[0];
        // The null element between them is skipped but still counts as a position, so the second
        // index is 2.
        Assert.Equal([0, 2], referringField.indexIdsReferencingTargetScript!);
        Assert.True(referringField.isACollectionVariableType);
    }

    [Fact]
    public void An_unassigned_field_is_reported_by_name() =>
        Assert.Contains(nameof(Holder.OtherHolders), ValidateFields(new SceneObject("holder").Add<Holder>())!.Message);

    [Fact]
    public void An_empty_array_element_is_reported_with_its_index()
    {
        var holder = new SceneObject("holder").Add<Holder>();
        // The holder refers to itself, so that element 0 is valid and element 1 is the one to
        // report.
        holder.OtherHolders = [holder, null];
        var error = ComponentExtensions.CheckVariablesInternal(holder, nameof(Holder.OtherHolders));
        Assert.Contains("array element 1", error!.Message);
    }

    [Fact]
    public void Excluded_fields_and_those_with_IgnoreValidation_are_not_validated()
    {
        var holder = new SceneObject("holder").Add<Holder>();
        holder.OtherHolders = [holder, null];
        // Optional and privateField are null as well, so this also shows that neither of them is
        // validated.
        Assert.Null(ValidateFields(holder, nameof(Holder.OtherHolders)));
    }

    [Fact]
    public void Lists_are_serialized_but_dictionaries_are_not()
    {
        Assert.False(typeof(Dictionary<int, int>).IsEngineSerialized());
        Assert.True(typeof(List<int[]>).IsEngineSerialized());
    }

    [Fact]
    public void An_object_that_is_released_twice_is_reused_once()
    {
        var recycler = new GameObjectRecycler(new Template("spark", _ => { }), new SceneObject("parent"));
        var released = recycler.GetNew();
        recycler.Release(released);
        recycler.Release(released);
        Assert.Same(released, recycler.GetNew());
        // If the second release had stored the object again, two callers would now share it.
        Assert.NotSame(released, recycler.GetNew());
    }

    [Fact]
    public void A_destroyed_object_is_not_reused()
    {
        var recycler = new GameObjectRecycler(new Template("spark", _ => { }), new SceneObject("parent"));
        var (intact, destroyed) = (recycler.GetNew(), recycler.GetNew());
        destroyed.DestroyNow();
        // Has to cope with an object that was destroyed while in use: the intact one becomes
        // inactive and is reused, the other is dropped.
        recycler.ReleaseAll();
        Assert.False(intact.IsActive);
        Assert.Same(intact, recycler.GetNew());
        Assert.NotSame(destroyed, recycler.GetNew());
    }

    /// <summary>
    /// Returns the error instead of throwing it, and null if every checked field is assigned.
    /// </summary>
    static Exception? ValidateFields(Holder holder, params string[] excludedFields) =>
        ComponentExtensions.ValidateSerializableVariablesInternal(holder, _onlyCheckInputType: true,
            _allowIgnoreValidation: true, _checkDerivedClassses: true, excludedFields);

    sealed class Holder : Component
    {
        public Holder?[]? OtherHolders;
        [IgnoreValidation] public SceneObject? Optional = null;
        Holder? privateField;

        /// <summary>
        /// The test class cannot access a private field of its nested class, so it needs this
        /// method.
        /// </summary>
        public void SetPrivateField(Holder value) => privateField = value;
    }
}
