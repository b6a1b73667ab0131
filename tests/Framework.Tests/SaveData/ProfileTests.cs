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
        Log.LineWritten += CollectError;
    }

    public void Dispose()
    {
        Log.LineWritten -= CollectError;
        world.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Damaged_entries_are_skipped_and_all_others_keep_their_type()
    {
        var profile = new DataProfile
        {
            keyedData =
            [
                new() { key = "level", type = KeyedDataType.Int, data = " 42 " },
                new() { key = "level", type = KeyedDataType.Int, data = "43" },
                new() { key = "half", type = KeyedDataType.Int, data = "4.2" },
                new() { key = "odd", type = (KeyedDataType)9, data = "" },
                new() { key = null, data = "" },
            ],
        };
        Assert.Equal(42, profile.ReadKeyedInt("level"));
        Assert.Equal(1.5f, profile.ReadKeyedFloat("level", 1.5f));
        Assert.False(profile.ContainsKey("half"));
        Assert.Equal(4, errors.Count);
        profile.WriteKey("far", 12345678f);
        profile.ProcessPreSerialisation();
        Assert.Equal("1.234568E+07", profile.keyedData.Single(entry => entry.key == "far").data);
    }

    [Fact]
    public void A_file_can_only_be_read_with_the_processors_that_wrote_it()
    {
        var encryption = new EncryptionProcessor { PrimaryKey = "one", SecondaryKey = "two" };
        var block = new DataProcessingBlock { Processors = [new CompressionProcessor(), null!, encryption] };
        var path = Path.Combine(folder, "deep", "a.data");
        var profile = new HeroProfile { Count = 3 };
        profile.WriteKey("name", "Torvik");
        DataIOUtility.SaveProfile(path, profile, block);
        Assert.Equal([0x1F, 0x8B], File.ReadAllBytes(path)[..2]);
        var loadedProfile = DataIOUtility.LoadProfile<HeroProfile>(path, block)!;
        Assert.Equal("Torvik 3", $"{loadedProfile.ReadKeyedString("name")} {loadedProfile.Count}");
        Assert.ThrowsAny<Exception>(() => DataIOUtility.LoadProfile<HeroProfile>(
            path, new() { Processors = [encryption, new CompressionProcessor()] }));

        DataIOUtility.SaveProfile(path, profile);
        Assert.StartsWith("\uFEFF{\"keyedData\":", Encoding.UTF8.GetString(File.ReadAllBytes(path)));

        // Without padding, the encryption fails. The old file must stay.
        encryption.PaddingMode = System.Security.Cryptography.PaddingMode.None;
        Assert.ThrowsAny<Exception>(() =>
            DataIOUtility.SaveProfile(path, profile, new() { Processors = [encryption] }));
        Assert.Equal(3, DataIOUtility.LoadProfile<HeroProfile>(path)!.Count);
    }

    [Fact]
    public void The_profile_is_saved_at_the_end_of_the_game()
    {
        using (new World())
        {
            var manager = DataManager.Instance!;
            Assert.False(manager.HasProfileData());
            var profile = manager.GetProfile<HeroProfile>()!;
            Assert.Same(profile, manager.GetProfile<DataProfile>());
            Assert.Throws<InvalidCastException>(() => manager.GetProfile(typeof(VillainProfile)));
            profile.Count = 5;
        }
        Assert.False(DataManager.HasInstance);
        using (new World())
        {
            var manager = DataManager.Instance!;
            Assert.Equal(5, manager.GetProfile<HeroProfile>()!.Count);
            Assert.True(manager.CloseProfile(false));
            File.WriteAllText(Path.Combine(folder, "default.data"), "no profile");
            Assert.Null(manager.GetProfile<HeroProfile>());
            Assert.Single(errors);
            Assert.True(manager.DeleteProfileData());
        }
    }

    [Fact]
    public void New_profiles_start_with_the_values_that_are_configured_for_their_class()
    {
        using var game = new World();
        var manager = MultiDataManager.Instance!;
        manager.DefaultDataProfiles = [new(typeof(HeroProfile), new HeroProfile { Count = 7 })];
        var firstProfile = manager.GetProfile<HeroProfile>("a")!;
        firstProfile.Count++;
        Assert.Equal(7, manager.GetProfile<HeroProfile>("b")!.Count);
        Assert.Equal(0, manager.GetProfile<VillainProfile>("c")!.Count);
        Assert.True(firstProfile.SaveProfile());
        Assert.True(manager.CloseProfile(false, "a"));
        Assert.False(firstProfile.SaveProfile());
        Assert.Equal(8, manager.GetProfile<HeroProfile>("a")!.Count);
        Assert.True(manager.CloseAllProfiles());
        Assert.Equal(3, Directory.GetFiles(folder).Length);
        Assert.True(manager.DeleteProfileData());
        Assert.False(manager.DeleteProfileData());
    }

    [Fact]
    public void The_stored_name_of_a_profile_class_contains_no_assembly_version()
    {
        DataProfileType type = typeof(HeroProfile);
        Assert.Equal($"{typeof(HeroProfile).FullName}, Korvu.Framework.Tests", type.typeName);
        Assert.Equal(typeof(HeroProfile), new DataProfileType { typeName = type.typeName }.Type);
        Assert.Throws<ArgumentException>(() => type.Type = typeof(string));
    }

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
