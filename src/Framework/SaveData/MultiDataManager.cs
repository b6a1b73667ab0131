/*
 * Keeps any number of named profiles in memory and ties each name to a file path. GetProfile
 * serves a loaded profile or has the base class load or create one, and adds it to loadedProfiles.
 * Saving goes by name through TrySave, also when a profile itself asks for it through
 * HandleSaveRequest. Closing saves if wanted, then drops the entry and detaches the profile.
 */
using Quorvell.Singleton;
using static Quorvell.SaveData.DefaultProfilePool;

namespace Quorvell.SaveData;

/// <summary>Loads and saves several profiles, each in its own file. Currently unused.</summary>
[ScriptableSingleton("Quorvell/SaveData/MultiDataManager", DuplicateAsset = true)]
public sealed class MultiDataManager : ProfileManager<MultiDataManager>
{
    public const string DEFAULT_PROFILE_NAME = "default";

    /// <summary>
    /// Used to build defaultPool when a profile is first loaded. Once that pool exists, changes to
    /// this array have no effect.
    /// </summary>
    public PoolEntry[]? defaultDataProfiles;

    /// <summary>
    /// A type with a profile here starts from a copy of it, and its saved file is not read.
    /// </summary>
    public PoolEntry[]? debugOverrideDataProfiles;

    /// <summary>
    /// A name belongs to one profile, whatever its type, so two types cannot share a name.
    /// </summary>
    readonly Dictionary<string, DataProfile> loadedProfiles = [];
    DefaultProfilePool? defaultPool, overridePool;

    /// <summary>
    /// Setting this replaces the pool for later loads and leaves loaded profiles as they are.
    /// </summary>
    [AllowNull]
    public PoolEntry[] DefaultDataProfiles
    {
        get => defaultPool?.GetAssociations() ?? defaultDataProfiles ?? [];
        set => defaultPool = new DefaultProfilePool(value ?? []);
    }

    public bool HasLoadedProfile(string _name = DEFAULT_PROFILE_NAME) => loadedProfiles.ContainsKey(_name);

    /// <summary>
    /// For a profile that is not loaded this only checks that the file exists, so GetProfile can
    /// still fail to read it.
    /// </summary>
    public bool HasProfileData(string _name = DEFAULT_PROFILE_NAME) =>
        HasLoadedProfile(_name) || File.Exists(GetPath(_name));

    /// <summary>
    /// Throws InvalidCastException if the name is already loaded with a type that does not fit.
    /// Returns null if loading or copying fails.
    /// </summary>
    public DataProfile? GetProfile(Type _profileType, string _name = DEFAULT_PROFILE_NAME)
    {
        if (loadedProfiles.TryGetValue(_name, out var loaded))
            return RequireType(loaded, _profileType);
        defaultPool ??= defaultDataProfiles is null ? null : new DefaultProfilePool(defaultDataProfiles);
        overridePool ??= debugOverrideDataProfiles is null ? null : new DefaultProfilePool(debugOverrideDataProfiles);
        var profile = LoadOrCreate(
            _name, _profileType, overrideProfile: overridePool?.GetAssociation(_profileType),
            defaultProfile: defaultPool?.GetAssociation(_profileType), errorDetail: $" for '{_name}'");
        // A failure is not stored, so the next call tries again.
        if (profile is not null)
            loadedProfiles.Add(_name, profile);
        return profile;
    }

    public Profile? GetProfile<Profile>(string _name = DEFAULT_PROFILE_NAME) where Profile : DataProfile =>
        (Profile?)GetProfile(typeof(Profile), _name);

    public bool SaveProfile(string _name = DEFAULT_PROFILE_NAME)
    {
        if (loadedProfiles.TryGetValue(_name, out var profile))
            return TrySave(_name, profile);
        QVLog.Error($"{this} is unable to save the profile '{_name}' as there is no active profile with this name");
        return false;
    }

    /// <summary>
    /// Counting goes through all names, so one failed save does not stop the others. With nothing
    /// loaded the result is true.
    /// </summary>
    public bool SaveAllProfiles()
    {
        var failureCount = loadedProfiles.Keys.ToList().Count(name => !SaveProfile(name));
        return failureCount == 0;
    }

    public bool CloseProfile(string _name = DEFAULT_PROFILE_NAME) => CloseProfile(_saveBeforeClose: true, _name);

    /// <summary>
    /// If the save fails, the profile stays loaded and managed, so its changes are not lost.
    /// Without saving, changes since the last save are dropped.
    /// </summary>
    public bool CloseProfile(bool _saveBeforeClose, string _name = DEFAULT_PROFILE_NAME)
    {
        if (!loadedProfiles.TryGetValue(_name, out var profile))
        {
            QVLog.Error(
                $"{this} is unable to close the profile '{_name}' as there is no active profile with this name");
            return false;
        }
        if (_saveBeforeClose && !SaveProfile(_name))
        {
            QVLog.Error($"{this} was unable to save the profile '{_name}' while closing it. Profile was not closed");
            return false;
        }
        loadedProfiles.Remove(_name);
        StopManaging(profile);
        return true;
    }

    public bool CloseAllProfiles(bool _saveBeforeClose = true)
    {
        // The names are copied first because CloseProfile removes entries during the loop.
        // Profiles that could not be saved remain and make the result false.
        foreach (var name in loadedProfiles.Keys.ToList())
            CloseProfile(_saveBeforeClose, name);
        return loadedProfiles.Count == 0;
    }

    /// <summary>Deletes the saved files of all profiles. Loaded profiles stay loaded.</summary>
    public bool DeleteProfileData()
    {
        var folder = Path.GetDirectoryName(GetPath(DEFAULT_PROFILE_NAME))!;
        var filePaths = Directory.Exists(folder) ? Directory.GetFiles(folder, "*." + DataStorageExtension) : [];
        // Tries each file even after a failure. With three files of which one cannot be deleted,
        // two are gone and the result is false. It is also false if there were no files.
        var failureCount = filePaths.Count(filePath => !TryDelete(filePath));
        return filePaths.Length > 0 && failureCount == 0;
    }

    protected override void ReleaseProfiles()
    {
        if (SaveActiveOnDestroy)
            CloseAllProfiles();
        else
            foreach (var profile in loadedProfiles.Values)
                StopManaging(profile);
    }

    /// <summary>
    /// The request carries only the profile, so its name is searched for by value. Without a match
    /// FirstOrDefault gives an entry with a null key, which leads to the exception.
    /// </summary>
    protected override bool HandleSaveRequest(DataProfile profile) =>
        loadedProfiles.FirstOrDefault(entry => entry.Value == profile).Key is { } name
            ? SaveProfile(name)
            : throw new InvalidOperationException($"{this} was unable to handle the remote saving of '{profile}' "
                + "as it was not included in the loaded profiles. This should not happen");

    /// <summary>
    /// Turns an error into a log entry and false, so that DeleteProfileData can go on with the next
    /// file.
    /// </summary>
    static bool TryDelete(string filePath)
    {
        try
        {
            File.Delete(filePath);
            return true;
        }
        catch (Exception error)
        {
            QVLog.Error($"Unable to delete the identified profile file '{filePath}'. ERROR: {error}");
            return false;
        }
    }
}
