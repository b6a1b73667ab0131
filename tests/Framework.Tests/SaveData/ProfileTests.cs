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
        Log.Written += Listen;
    }

    public void Dispose()
    {
        Log.Written -= Listen;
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
        var profile = new Heroes { Count = 3 };
        profile.WriteKey("name", "Torvik");
        DataIOUtility.SaveProfile(path, profile, block);
        Assert.Equal([0x1F, 0x8B], File.ReadAllBytes(path)[..2]);
        var read = DataIOUtility.LoadProfile<Heroes>(path, block)!;
        Assert.Equal("Torvik 3", $"{read.ReadKeyedString("name")} {read.Count}");
        Assert.ThrowsAny<Exception>(() =>
            DataIOUtility.LoadProfile<Heroes>(path, new() { Processors = [encryption, new CompressionProcessor()] }));

        DataIOUtility.SaveProfile(path, profile);
        Assert.StartsWith("\uFEFF{\"keyedData\":", Encoding.UTF8.GetString(File.ReadAllBytes(path)));

        // A save that fails must keep the old file.
        encryption.PaddingMode = System.Security.Cryptography.PaddingMode.None;
        Assert.ThrowsAny<Exception>(() =>
            DataIOUtility.SaveProfile(path, profile, new() { Processors = [encryption] }));
        Assert.Equal(3, DataIOUtility.LoadProfile<Heroes>(path)!.Count);
    }

    [Fact]
    public void The_profile_is_saved_at_the_end_of_the_game()
    {
        using (new World())
        {
            var manager = DataManager.Instance!;
            Assert.False(manager.HasProfileData());
            var profile = manager.GetProfile<Heroes>()!;
            Assert.Same(profile, manager.GetProfile<DataProfile>());
            Assert.Throws<InvalidCastException>(() => manager.GetProfile(typeof(Villains)));
            profile.Count = 5;
        }
        Assert.False(DataManager.HasInstance);
        using (new World())
        {
            var manager = DataManager.Instance!;
            Assert.Equal(5, manager.GetProfile<Heroes>()!.Count);
            Assert.True(manager.CloseProfile(false));
            File.WriteAllText(Path.Combine(folder, "default.data"), "no profile");
            Assert.Null(manager.GetProfile<Heroes>());
            Assert.Single(errors);
            Assert.True(manager.DeleteProfileData());
        }
    }

    [Fact]
    public void New_profiles_start_with_the_default_values_of_their_class()
    {
        using var game = new World();
        var manager = MultiDataManager.Instance!;
        manager.DefaultDataProfiles = [new(typeof(Heroes), new Heroes { Count = 7 })];
        var a = manager.GetProfile<Heroes>("a")!;
        a.Count++;
        Assert.Equal(7, manager.GetProfile<Heroes>("b")!.Count);
        Assert.Equal(0, manager.GetProfile<Villains>("c")!.Count);
        Assert.True(a.SaveProfile());
        Assert.True(manager.CloseProfile(false, "a"));
        Assert.False(a.SaveProfile());
        Assert.Equal(8, manager.GetProfile<Heroes>("a")!.Count);
        Assert.True(manager.CloseAllProfiles());
        Assert.Equal(3, Directory.GetFiles(folder).Length);
        Assert.True(manager.DeleteProfileData());
        Assert.False(manager.DeleteProfileData());
    }

    [Fact]
    public void The_stored_name_of_a_profile_class_contains_no_version()
    {
        DataProfileType type = typeof(Heroes);
        Assert.Equal($"{typeof(Heroes).FullName}, Korvu.Framework.Tests", type.typeName);
        Assert.Equal(typeof(Heroes), new DataProfileType { typeName = type.typeName }.Type);
        Assert.Throws<ArgumentException>(() => type.Type = typeof(string));
    }

    void Listen(LogLevel level, string message)
    {
        if (level == LogLevel.Error)
            errors.Add(message);
    }

    sealed class Heroes : DataProfile
    {
        public int Count;
    }

    sealed class Villains : DataProfile
    {
        public int Count = 0;
    }
}
