/*
 * Keeps at most one profile in memory, tied to the file named by DataFileName. GetProfile loads or
 * creates it on first use, SaveProfile writes it, and CloseProfile releases it so that the next
 * GetProfile loads again. The file name is read at each operation, so changing it while a profile
 * is loaded sends the next save to the new file.
 */
using Quorvell.Singleton;

namespace Quorvell.SaveData;

/// <summary>Loads and saves a single profile. Currently unused: the server stores the player's data.</summary>
[ScriptableSingleton("Quorvell/SaveData/DataManager", DuplicateAsset = true)]
public sealed class DataManager : ProfileManager<DataManager>
{
    DataProfile? loadedProfile;

    [AllowNull]
    public string DataFileName
    {
        get;
        set => field = value ?? "";
    } = "default";

    public DataProfile? DefaultDataProfile { get; set; }

    public DataProfile? DebugOverrideDataProfile { get; set; }

    public bool HasLoadedProfile() => loadedProfile is not null;

    public bool HasProfileData() => HasLoadedProfile() || File.Exists(GetPath(DataFileName));

    /// <summary>
    /// A profile that is already loaded goes through RequireType, and the file isn't read again. A
    /// null result from LoadOrCreate isn't remembered, so the next call tries again.
    /// </summary>
    public DataProfile? GetProfile(Type _profileType) => loadedProfile is not null
        ? RequireType(loadedProfile, _profileType)
        : loadedProfile = LoadOrCreate(DataFileName, _profileType, DebugOverrideDataProfile, DefaultDataProfile);

    public Profile? GetProfile<Profile>() where Profile : DataProfile => (Profile?)GetProfile(typeof(Profile));

    public bool SaveProfile()
    {
        if (loadedProfile is not null)
            return TrySave(DataFileName, loadedProfile);
        QVLog.Error($"{this} is unable to save the active profile as there is no active profile");
        return false;
    }

    public bool CloseProfile(bool _saveBeforeClose = true)
    {
        if (loadedProfile is null)
            return false;
        // A failed save leaves the profile loaded, so that its changes aren't lost and closing can
        // be tried again.
        if (_saveBeforeClose && !SaveProfile())
        {
            QVLog.Error(
                $"{this} was unable to save the profile '{loadedProfile}' while closing it. Profile was not closed");
            return false;
        }
        StopManaging(loadedProfile);
        loadedProfile = null;
        return true;
    }

    /// <summary>Deletes only the file. A profile that is already loaded stays loaded.</summary>
    public bool DeleteProfileData()
    {
        var path = GetPath(DataFileName);
        try
        {
            // File.Delete doesn't throw if only the file is missing, so that counts as success; a
            // missing directory gives false.
            File.Delete(path);
            return true;
        }
        catch (DirectoryNotFoundException)
        {
            return false;
        }
        catch (Exception error)
        {
            QVLog.Error($"Unable to clear the file at '{path}'. ERROR: {error}");
            return false;
        }
    }

    protected override void ReleaseProfiles()
    {
        // CloseProfile saves first by default; the other branch releases the profile without
        // saving.
        if (SaveActiveOnDestroy)
            CloseProfile();
        else if (loadedProfile is not null)
            StopManaging(loadedProfile);
    }

    protected override bool HandleSaveRequest(DataProfile profile) => profile == loadedProfile
        ? SaveProfile()
        : throw new InvalidOperationException(
            $"{this} was unable to handle the remote saving of '{profile}' as it is not the loaded profile. "
            + "This should not happen");
}
