/*
 * Moves profiles between files or streams and DataProfile objects. The file overloads open the
 * file and pass it to the stream overloads, which let DataProcessingBlock wrap the stream and then
 * call the shared profileSerialiser on the result. The profile's own hooks run around that:
 * ProcessPreSerialisation before writing and ProcessPostDeserialisation after reading. A
 * serialiser that reports failure causes a ProfileSerialiserException.
 */
using Korvu.Engine.Storage;

namespace Quorvell.SaveData;

/// <summary>Saves and loads profiles. Currently unused: the server stores the player's data.</summary>
public static class DataIOUtility
{
    static IProfileSerialiser profileSerialiser = new JsonUtilityProfileSerialiser();

    /// <summary>
    /// Null brings back the default, so the field is never null.
    /// </summary>
    public static IProfileSerialiser? ProfileSerialiser
    {
        set => profileSerialiser = value ?? new JsonUtilityProfileSerialiser();
    }

    /// <summary>
    /// For example, the name "a", extension "sav" and subdirectory "b" give b/a.sav under the data
    /// folder, with forward slashes on every platform.
    /// </summary>
    public static string GetStoragePath(string _name, string _extension, string _subDirectory) =>
        Path.Combine(DataFolder.Path, _subDirectory, $"{_name}.{_extension}").Replace('\\', '/');

    public static bool CloneProfileFromBase(DataProfile _base, Type _profileType,
        [NotNullWhen(true)] out DataProfile? _profile)
    {
        _profile = null;
        if (!_profileType.IsInstanceOfType(_base))
        {
            QVLog.Error(
                $"DataIOUtility is unable to clone the base profile '{_base}' for use as type '{_profileType.Name}' "
                + "as they are non-compatible");
            return false;
        }
        var json = new Data.JsonUtilityProcessor();
        // Uses the type of the base, not _profileType, so a derived profile keeps its own type.
        // The JSON round trip then copies the content instead of sharing its objects.
        _profile = (DataProfile)Activator.CreateInstance(_base.GetType())!;
        json.PopulateObject(_profile, json.SerialiseObject(_base));
        return true;
    }

    public static DataProfile? LoadProfile(string _filePath, Type _profileType,
        DataProcessingBlock? _processingBlock = null)
    {
        using var file = File.OpenRead(_filePath);
        return LoadProfile(file, _profileType, _processingBlock);
    }

    public static DataProfile? LoadProfile(Stream _input, Type _profileType,
        DataProcessingBlock? _processingBlock = null)
    {
        // An unsuitable type gives null, while a failure to read throws.
        if (!_profileType.IsAssignableTo(typeof(DataProfile)))
            return null;
        var profile = (DataProfile)Activator.CreateInstance(_profileType)!;
        DataProcessingBlock.WrapAndUseStream(_processingBlock, _input,
            wrapStream: (processor, stream) => processor.LoadData(stream), useStream: stream =>
            {
                if (!profileSerialiser.DeserialiseProfile(stream, profile))
                    throw new ProfileSerialiserException(
                        $"Unable to deserialise data for profile of type '{_profileType.FullName}' "
                        + $"via the serialiser interface '{profileSerialiser.GetType().Name}'");
                profile.ProcessPostDeserialisation();
            });
        return profile;
    }

    public static Profile? LoadProfile<Profile>(string _filePath, DataProcessingBlock? _processingBlock = null)
        where Profile : DataProfile =>
        (Profile?)LoadProfile(_filePath, typeof(Profile), _processingBlock);

    public static Profile? LoadProfile<Profile>(Stream _input, DataProcessingBlock? _processingBlock = null)
        where Profile : DataProfile =>
        (Profile?)LoadProfile(_input, typeof(Profile), _processingBlock);

    /// <summary>If saving fails, the old file stays unchanged.</summary>
    public static void SaveProfile(string _filePath, DataProfile _profile, DataProcessingBlock? _processingBlock = null)
    {
        // A bare file name has no directory part, so the full path is taken first.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(_filePath))!);
        var temporaryPath = _filePath + ".new";
        // The block closes the file before the move. If writing throws, the move isn't reached;
        // the leftover .new file is overwritten by the next save.
        using (var file = File.Create(temporaryPath))
            SaveProfile(file, _profile, _processingBlock);
        File.Move(temporaryPath, _filePath, overwrite: true);
    }

    public static void SaveProfile(Stream _output, DataProfile _profile, DataProcessingBlock? _processingBlock = null)
    {
        // Copies the keyed values into the array that is serialised, so it must come first.
        _profile.ProcessPreSerialisation();
        DataProcessingBlock.WrapAndUseStream(_processingBlock, _output,
            wrapStream: (processor, stream) => processor.SaveData(stream), useStream: stream =>
            {
                if (!profileSerialiser.SerialiseProfile(stream, _profile))
                    throw new ProfileSerialiserException(
                        $"Unable to serialise the data '{_profile}' via the serialiser interface "
                        + $"'{profileSerialiser.GetType().Name}'");
            });
    }
}
