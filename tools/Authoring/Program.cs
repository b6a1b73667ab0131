/*
 * Runs one authoring command, chosen by the first command-line argument, and returns its exit
 * code. The first switch handles the sound commands, which get the remaining arguments and return
 * before any `ContentFiles` is created. Other arguments fall through to the second switch, whose
 * commands share one `ContentFiles`. A new command that needs the content therefore belongs in the
 * second switch, and one that doesn't belongs in the first.
 */
using Korvu.Authoring;
using Korvu.Authoring.Sounds;
using Korvu.Authoring.Sounds.Signal;
using Korvu.Authoring.Tournament;
using Korvu.Records.Content;

switch (args.FirstOrDefault())
{
    // The slice args[1..] can't fail here, because a case matches only if there is a first
    // argument. For `cues` alone it is an empty array.
    case "cues":
        SoundCommands.RenderCues(args[1..]);
        return 0;
    case "music":
        SoundCommands.RenderMusic(args[1..]);
        return 0;
    case "loudness":
        SoundCommands.RenderMusic(args[1..], onlyPrintsLoudness: true);
        return 0;
    case "places":
        SoundCommands.RenderAmbience(args[1..]);
        return 0;
    case "measure":
        ClipMeasurement.Print(args[1..]);
        return 0;
}

// The path is resolved against the current directory, so the tool has to be started in the
// project's folder.
var contentFiles = new ContentFiles(Path.GetFullPath("content"));
// Faults are printed to the error stream, but the command still runs and they don't affect the
// exit code.
foreach (var fault in contentFiles.Faults)
    Console.Error.WriteLine(fault);

switch (args.FirstOrDefault())
{
    case "looks":
        var changedKorvuIds = KorvuLooks.Write(contentFiles);
        // The number counts all changes, but at most 20 ids are listed: 35 changes print "35 looks
        // have changed." and the first 20 ids.
        Console.WriteLine(
            $"{changedKorvuIds.Length} looks have changed. {string.Join(", ", changedKorvuIds.Take(20))}");
        return 0;
    // Exit code 1 tells a calling script that the texts are incomplete.
    case "texts":
        var areTextsComplete = CardTexts.Write(contentFiles);
        return areTextsComplete ? 0 : 1;
    // Without a second argument, 200 matches are played per pair. An argument that isn't an
    // integer makes int.Parse throw.
    case "tournament":
        new Tournament(contentFiles).Run(matchesPerPair: int.Parse(args.ElementAtOrDefault(1) ?? "200"));
        return 0;
    case "newcomer":
        new NewcomerMatches(contentFiles).Run(matchesPerMaster: int.Parse(args.ElementAtOrDefault(1) ?? "1000"));
        return 0;
    // Reached by an unknown command and also without arguments, where FirstOrDefault returns null.
    // The content has been loaded by then, so its faults appear before this help.
    default:
        Console.Error.WriteLine("""
            Generates content, and plays matches to test it. Run it in the project's folder:

              dotnet run --project tools/Authoring -- looks               creates the look of every Korvu from the trait sets
              dotnet run --project tools/Authoring -- texts               writes the descriptions of cards and powers
              dotnet run --project tools/Authoring -- tournament [200]    plays this many matches for each pair of disciplines
              dotnet run --project tools/Authoring -- newcomer [1000]     plays this many matches of new players against each master

            Renders sounds: all of them, or only those whose names start with a given NAME. These commands need the
            Debian packages fluidsynth, musescore-general-soundfont and vorbis-tools.

              dotnet run --project tools/Authoring -- cues [NAME...]      renders the short sounds
              dotnet run --project tools/Authoring -- places [NAME...]    renders the ambience of the arenas
              dotnet run --project tools/Authoring -- music [NAME...]     renders the scores, or prints clashing notes
              dotnet run --project tools/Authoring -- loudness [NAME...]  prints how loud each part of a score is
              dotnet run --project tools/Authoring -- measure FILE...     measures finished files
            """);
        return 1;
}
