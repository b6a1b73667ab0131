/*
 * Checks the lookup helpers for arrays of mappings, the groups that switch scene objects on and
 * off by key, and the JSON form of SerialisableDictionary. The lookup tests share the mappings
 * array, which holds a repeated key and a null key; the group tests build their own objects and
 * read their states after SetActiveToggle. DisableCounter reveals a brief disable that the final
 * states cannot show. The World exists before a test creates scene objects and is disposed after
 * each test.
 */
using Korvu.Engine.Scenes;
using Newtonsoft.Json;
using Quorvell;
using Quorvell.Objects;

namespace Korvu.Framework.Tests.Objects;

public sealed class MappingTests : IDisposable
{
    readonly World world = new();

    readonly GenericMapping<string, string?>[] mappings =
    [
        new() { key = "a", value = "1" },
        new() { key = null!, value = "2" },
        new() { key = "a", value = "3" },
    ];

    public void Dispose() => world.Dispose();

    [Fact]
    public void ToDictionary_skips_null_keys_and_keeps_the_last_value_of_a_key()
    {
        // The null key is dropped, and "3" replaces "1" under "a", which leaves a single entry.
        Assert.Equal("3", Assert.Single(mappings.ToDictionary()).Value);
    }

    [Fact]
    public void Get_returns_the_first_value_of_a_key_or_the_default()
    {
        Assert.Equal("1", mappings.Get("a"));
        Assert.Equal("none", mappings.Get("b", "none"));
    }

    [Fact]
    public void ForValue_skips_a_null_value_unless_the_null_check_is_off()
    {
        mappings[0].value = null;
        // The first entry for "a" decides: its null value gives false, and the later "3" is not
        // used instead.
        Assert.False(mappings.ForValue("a", _ => Assert.Fail()));
        Assert.True(mappings.ForValue("a", Assert.Null, _nullCheck: false));
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void Switching_groups_briefly_disables_a_shared_object_unless_persistStates_is_set(
        bool persistStates, int expectedDisableCount)
    {
        var objectInA = new SceneObject("in a");
        var objectInBoth = new SceneObject("in both");
        var objectInB = new SceneObject("in b");
        var counter = objectInBoth.Add<DisableCounter>();
        ToggleMapping<char>[] groups =
        [
            new() { key = 'a', value = [objectInA, objectInBoth] },
            new() { key = 'b', value = [objectInBoth, objectInB] },
        ];
        Assert.True(groups.SetActiveToggle('b', persistStates));
        Assert.Equal((false, true, true), (objectInA.IsActive, objectInBoth.IsActive, objectInB.IsActive));
        // The shared object is active at the end in both cases. Only the count tells whether it
        // was switched off in between: once without persistStates, not at all with it.
        Assert.Equal(expectedDisableCount, counter.Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_unknown_key_deactivates_all_groups(bool persistStates)
    {
        var objectInBoth = new SceneObject("in both");
        var objectInB = new SceneObject("in b");
        ToggleMapping<char>[] groups =
            [new() { key = 'a', value = [objectInBoth] }, new() { key = 'b', value = [objectInBoth, objectInB] }];
        Assert.False(groups.SetActiveToggle('c', persistStates));
        Assert.False(objectInBoth.IsActive || objectInB.IsActive);
    }

    [Fact]
    public void Deactivating_a_group_disables_its_components_even_if_another_object_in_it_is_destroyed()
    {
        var component = new SceneObject("component").Add<DisableCounter>();
        var destroyedObject = new SceneObject("destroyed");
        ComplexToggleMapping<char>[] groups = [new() { key = 'a', value = [new(component), new(destroyedObject)] }];
        destroyedObject.DestroyNow();
        // No group has the key 'b', hence false. The destroyed object in group 'a' must not make
        // the call throw.
        Assert.False(groups.SetActiveToggle('b'));
        Assert.False(component.Enabled);
    }

    [Fact]
    public void ToString_of_a_toggle_target_says_Null_after_its_object_is_destroyed()
    {
        var destroyedObject = new SceneObject("destroyed");
        var target = new ToggleTarget(destroyedObject);
        destroyedObject.DestroyNow();
        // The C# reference in the target outlives the destroyed object, so a plain null check
        // would not be enough here.
        Assert.Equal("[Null]", target.ToString());
    }

    [Fact]
    public void A_dictionary_is_stored_as_a_list_of_keys_and_a_list_of_values()
    {
        // Json.NET would write a plain dictionary as {"3":"c"}. Here, a key and its value share
        // the same position in two lists.
        var json = JsonConvert.SerializeObject(new SerialisableDictionary<int, string> { [3] = "c" });
        Assert.Equal("""{"keys":[3],"values":["c"]}""", json);
        Assert.Equal("c", JsonConvert.DeserializeObject<SerialisableDictionary<int, string>>(json)![3]);
    }

    [Fact]
    public void A_stored_dictionary_without_values_is_refused()
    {
        // A key without a value cannot be paired, so reading fails instead of dropping the key.
        // The kind of exception is left open.
        Assert.ThrowsAny<Exception>(() =>
            JsonConvert.DeserializeObject<SerialisableDictionary<int, string>>("""{"keys":[3]}"""));
    }

    sealed class DisableCounter : Component
    {
        public int Count;

        /// <summary>
        /// Counts each change to disabled, even if the object is enabled again within the same
        /// call.
        /// </summary>
        protected override void OnDisable() => Count++;
    }
}
