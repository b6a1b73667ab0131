/*
 * Checks how data profiles are read, written, processed and kept by their managers. Some tests use
 * DataProfile and DataIOUtility directly; others ask DataManager (one profile) or MultiDataManager
 * (profiles by name) for a profile, change it, close it and load it again. The constructor
 * registers both managers as resources that point to a new temporary folder, so each test starts
 * without files. Errors from the log are gathered in a list, which tests count to see what was
 * reported.
 */
using System.Text;
using Korvu.Engine.Diagnostics;
using Korvu.Engine.Scenes;
using Korvu.Engine.Storage;
using Quorvell.SaveData;

namespace Korvu.Framework.Tests.SaveData;

public sealed class ProfileTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("korvu-profiles").FullName;
    readonly World world = new();
    readonly List<string> errors = [];

    public ProfileTests()
    {
        Resources.Register("Quorvell/SaveData/DataManager", () => new DataManager { DataStorageSubDirectory = folder });
        Resources.Register("Quorvell/SaveData/MultiDataManager",
            () => new MultiDataManager { DataStorageSubDirectory = folder });
        // The event is static and outlives the test, so Dispose has to remove this handler again.
        Log.MessageLogged += CollectError;
    }

    public void Dispose()
    {
        Log.MessageLogged -= CollectError;
        // The world goes first: a profile that is still open is saved when its world ends, and
        // that needs the folder.
        world.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Invalid_and_duplicate_entries_are_reported_and_skipped()
    {
        var profile = new DataProfile
        {
            keyedData =
            [
                // Valid, because spaces around a number are ignored.
                new() { key = "level", type = KeyedDataType.Int, data = " 42 " },
                new() { key = "level", type = KeyedDataType.Int, data = "43" },
                new() { key = "half", type = KeyedDataType.Int, data = "4.2" },
                new() { key = "odd", type = (KeyedDataType)9, data = "" },
                new() { key = null, data = "" },
            ],
        };
        // The first entry for "level" wins, and 43 is reported as a duplicate.
        Assert.Equal(42, profile.ReadKeyedInt("level"));
        Assert.False(profile.ContainsKey("half"));
        // One error each for the duplicate, the fraction, the unknown type and the null key.
        Assert.Equal(4, errors.Count);
    }

    [Fact]
    public void Reading_an_integer_as_a_float_returns_the_default_value()
    {
        var profile = new DataProfile
        {
            keyedData = [new() { key = "level", type = KeyedDataType.Int, data = "42" }],
        };
        // The type has to match exactly: an Int is not converted to a float, and the mismatch is
        // not reported as an error.
        Assert.Equal(1.5f, profile.ReadKeyedFloat("level", _defaultValue: 1.5f));
        Assert.Empty(errors);
    }

    [Fact]
    public void Floats_are_stored_with_seven_digits()
    {
        var profile = new DataProfile();
        profile.WriteKey("far", 12345678f);
        // Moves the written keys into keyedData, the list that is stored.
        profile.ProcessPreSerialisation();
        // A float can hold 12345678 exactly, so the loss comes from the text: rounded to seven
        // digits, it reads back as 12345680.
        Assert.Equal("1.234568E+07", profile.keyedData!.Single().data);
    }

    [Fact]
    public void A_file_can_only_be_read_with_the_same_processors_in_the_same_order()
    {
        var encryption = new EncryptionProcessor { PrimaryKey = "one", SecondaryKey = "two" };
        // The null entry must be skipped both when saving and when loading.
        var processingBlock = new DataProcessingBlock { Processors = [new CompressionProcessor(), null!, encryption] };
        // The folder "deep" does not exist yet, so saving has to create it.
        var path = Path.Combine(folder, "deep", "a.data");
        DataIOUtility.SaveProfile(path, CreateProfile(count: 3), processingBlock);
        // When a profile is saved, the last processor comes first: the file is encrypted and then compressed.
        byte[] gzipSignature = [0x1F, 0x8B];
        Assert.Equal(gzipSignature, File.ReadAllBytes(path)[..2]);
        var loadedProfile = DataIOUtility.LoadProfile<HeroProfile>(path, processingBlock)!;
        Assert.Equal("Torvik 3", $"{loadedProfile.ReadKeyedString("name")} {loadedProfile.Count}");
        // Loading goes from the first processor to the last. With this order, decryption comes
        // first and meets compressed data.
        Assert.ThrowsAny<Exception>(() => DataIOUtility.LoadProfile<HeroProfile>(
            path, new() { Processors = [encryption, new CompressionProcessor()] }));
    }

    [Fact]
    public void Without_processors_a_profile_is_saved_as_json()
    {
        var path = Path.Combine(folder, "a.data");
        DataIOUtility.SaveProfile(path, CreateProfile(count: 3));
        // GetString keeps the byte order mark, so the expected text has to start with it.
        Assert.StartsWith("\uFEFF{\"keyedData\":", Encoding.UTF8.GetString(File.ReadAllBytes(path)));
    }

    [Fact]
    public void If_saving_fails_the_old_file_stays()
    {
        var path = Path.Combine(folder, "a.data");
        DataIOUtility.SaveProfile(path, CreateProfile(count: 3));
        // Without padding, a block cipher accepts only whole blocks, which makes saving this
        // profile fail.
        var failingEncryption = new EncryptionProcessor
        {
            PrimaryKey = "one", SecondaryKey = "two", PaddingMode = System.Security.Cryptography.PaddingMode.None,
        };
        Assert.ThrowsAny<Exception>(() =>
            DataIOUtility.SaveProfile(path, CreateProfile(count: 4), new() { Processors = [failingEncryption] }));
        // Still 3 and not 4: the failed save must leave the earlier content readable.
        Assert.Equal(3, DataIOUtility.LoadProfile<HeroProfile>(path)!.Count);
    }

    [Fact]
    public void The_profile_is_saved_when_the_game_ends()
    {
        // No line here saves the profile; the end of this World has to do it.
        using (new World())
        {
            var manager = DataManager.Instance!;
            Assert.False(manager.HasProfileData());
            manager.GetProfile<HeroProfile>()!.Count = 5;
        }
        Assert.False(DataManager.HasInstance);
        // The first manager is gone, so the 5 can only come from the file.
        using (new World())
            Assert.Equal(5, DataManager.Instance!.GetProfile<HeroProfile>()!.Count);
    }

    [Fact]
    public void A_loaded_profile_can_only_be_requested_as_its_own_class_or_a_base_class()
    {
        var manager = DataManager.Instance!;
        var profile = manager.GetProfile<HeroProfile>();
        Assert.Same(profile, manager.GetProfile<DataProfile>());
        // Both classes derive from DataProfile, but neither derives from the other, so the cast
        // fails.
        Assert.Throws<InvalidCastException>(() => manager.GetProfile(typeof(VillainProfile)));
    }

    [Fact]
    public void A_damaged_file_is_not_loaded_but_can_be_deleted()
    {
        var manager = DataManager.Instance!;
        Assert.NotNull(manager.GetProfile<HeroProfile>());
        // Closed first, because an open profile would be returned from memory and the damaged file
        // would not be read.
        Assert.True(manager.CloseProfile(_saveBeforeClose: false));
        File.WriteAllText(Path.Combine(folder, "default.data"), "no profile");
        Assert.Null(manager.GetProfile<HeroProfile>());
        Assert.Single(errors);
        // Deleting must not depend on whether the file can be read.
        Assert.True(manager.DeleteProfileData());
    }

    [Fact]
    public void New_profiles_start_as_copies_of_the_default_profile_for_their_class()
    {
        var manager = MultiDataManager.Instance!;
        manager.DefaultDataProfiles = [new(typeof(HeroProfile), new HeroProfile { Count = 7 })];
        // Raises the copy for "a" from 7 to 8. If the default object itself were handed out, "b"
        // would start at 8 too.
        manager.GetProfile<HeroProfile>("a")!.Count++;
        Assert.Equal(7, manager.GetProfile<HeroProfile>("b")!.Count);
        // No default is set for this class, so a new object with its own initial value is used.
        Assert.Equal(0, manager.GetProfile<VillainProfile>("c")!.Count);
        Assert.True(manager.CloseProfile("a"));
        // Closing saved the 8, and a stored profile takes precedence over the default of 7.
        Assert.Equal(8, manager.GetProfile<HeroProfile>("a")!.Count);
    }

    [Fact]
    public void A_closed_profile_cannot_be_saved()
    {
        var manager = MultiDataManager.Instance!;
        var profile = manager.GetProfile<HeroProfile>("a")!;
        profile.Count = 8;
        Assert.True(profile.SaveProfile());
        Assert.True(manager.CloseProfile(_saveBeforeClose: false, "a"));
        // The object can still be used after closing, but saving it returns false instead of
        // throwing.
        Assert.False(profile.SaveProfile());
        Assert.Equal(8, manager.GetProfile<HeroProfile>("a")!.Count);
    }

    [Fact]
    public void Each_profile_has_its_own_file()
    {
        SaveThreeProfiles();
        Assert.Equal(3, Directory.GetFiles(folder).Length);
    }

    [Fact]
    public void All_profiles_are_deleted_together()
    {
        SaveThreeProfiles();
        Assert.True(MultiDataManager.Instance!.DeleteProfileData());
        // The first call left nothing to delete, so the second returns false.
        Assert.False(MultiDataManager.Instance!.DeleteProfileData());
    }

    [Fact]
    public void The_stored_name_of_a_profile_class_contains_no_assembly_version()
    {
        DataProfileType type = typeof(HeroProfile);
        // Only the class and the assembly name are stored, so the name can still be resolved when
        // the assembly has a new version.
        Assert.Equal($"{typeof(HeroProfile).FullName}, Korvu.Framework.Tests", type.typeName);
        Assert.Equal(typeof(HeroProfile), new DataProfileType { typeName = type.typeName }.Type);
    }

    [Fact]
    public void A_profile_type_must_be_a_profile_class()
    {
        DataProfileType type = typeof(HeroProfile);
        Assert.Throws<ArgumentException>(() => type.Type = typeof(string));
    }

    static HeroProfile CreateProfile(int count)
    {
        var profile = new HeroProfile { Count = count };
        profile.WriteKey("name", "Torvik");
        return profile;
    }

    static void SaveThreeProfiles()
    {
        var manager = MultiDataManager.Instance!;
        manager.GetProfile<HeroProfile>("a");
        manager.GetProfile<HeroProfile>("b");
        manager.GetProfile<VillainProfile>("c");
        // Closing also saves, which gives each profile a file although none was changed. The
        // profiles are closed when the tests count or delete the files.
        Assert.True(manager.CloseAllProfiles());
    }

    /// <summary>
    /// Messages of other levels are ignored, so a warning does not change the counts that tests
    /// expect.
    /// </summary>
    void CollectError(LogLevel level, string message)
    {
        if (level == LogLevel.Error)
            errors.Add(message);
    }

    sealed class HeroProfile : DataProfile
    {
        public int Count;
    }

    sealed class VillainProfile : DataProfile
    {
        public int Count = 0;
    }
}
