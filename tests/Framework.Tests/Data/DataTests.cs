/*
 * Tests stored preferences, JSON conversion and the global game state. The preferences live in the
 * current world, so each test starts with its own. GlobalGameState is static and holds one object
 * per type, which can be saved as text and restored.
 */
using Korvu.Engine.Scenes;
using Quorvell.Data;
using Quorvell.GameFramework;

namespace Korvu.Framework.Tests.Data;

public sealed class DataTests : IDisposable
{
    // KeyedPlayerPrefs stores its values in the current world.
    readonly World currentWorld = new();

    public void Dispose() => currentWorld.Dispose();

    [Fact]
    public void A_missing_boolean_has_the_default_value() =>
        Assert.True(KeyedPlayerPrefs.Instance.ReadKeyedBool("music", _defaultValue: true));

    [Fact]
    public void A_boolean_is_stored_as_a_number()
    {
        var preferences = KeyedPlayerPrefs.Instance;
        Assert.True(preferences.WriteKey("music", true));
        // A boolean has no storage type of its own: true can be read back as the integer 1.
        Assert.Equal(1, preferences.ReadKeyedInt("music"));
    }

    [Fact]
    public void Deleting_a_key_tells_whether_it_existed()
    {
        var preferences = KeyedPlayerPrefs.Instance;
        preferences.WriteKey("music", true);
        Assert.True(preferences.DeleteKey("music"));
        Assert.False(preferences.DeleteKey("music"));
    }

    [Fact]
    public void Json_contains_fields_but_no_properties()
    {
        var profile = new Profile { Name = "Torvik", Level = 3 };
        Assert.Equal("""{"Name":"Torvik","Level":3}""", new JsonUtilityProcessor().SerialiseObject(profile));
    }

    [Fact]
    public void Fields_that_are_missing_in_json_keep_their_values()
    {
        var profile = new Profile { Name = "Torvik", Level = 3 };
        // PopulateObject changes the existing object, and "Name" is not in the JSON, so "Torvik"
        // survives.
        new JsonUtilityProcessor().PopulateObject(profile, """{"Level":4}""");
        Assert.Equal("Torvik 4", $"{profile.Name} {profile.Level}");
    }

    [Fact]
    public void Global_state_can_only_be_restored_for_allowed_types()
    {
        GlobalGameState.GetData<Profile>().Level = 7;
        var savedState = GlobalGameState.SerializeData();
        // This relies on Profile not having been allowed earlier, as the permission is static too.
        // A refused restore leaves the current state alone.
        Assert.Throws<InvalidOperationException>(() => GlobalGameState.DeserializeData(savedState));
        Assert.Equal(7, GlobalGameState.GetData<Profile>().Level);

        GlobalGameState.AllowDeserializing<Profile>();
        // Level has to differ from the saved 7, or the restore would prove nothing.
        GlobalGameState.GetData<Profile>().Level = 8;
        GlobalGameState.DeserializeData(savedState);
        Assert.Equal(7, GlobalGameState.GetData<Profile>().Level);
    }

    [Fact]
    public void Restoring_null_clears_the_global_state()
    {
        GlobalGameState.GetData<Profile>().Level = 7;
        GlobalGameState.DeserializeData("null");
        // GetData creates a new Profile when none is stored, so Level is back at 0.
        Assert.Equal(0, GlobalGameState.GetData<Profile>().Level);
    }

    sealed class Profile
    {
        public string Name = "";
        public int Level;

        public string PropertyNotInJson => $"{Name} ({Level})";
    }
}
