using Korvu.Authoring;
using Korvu.Authoring.Sounds;
using Korvu.Authoring.Sounds.Signal;
using Korvu.Authoring.Tournament;
using Korvu.Records.Content;

switch (args.FirstOrDefault())
{
    case "cues":
        SoundCommands.RenderCues(args[1..]);
        return 0;
    case "music":
        SoundCommands.RenderMusic(args[1..]);
        return 0;
    case "balance":
        SoundCommands.RenderMusic(args[1..], balance: true);
        return 0;
    case "places":
        SoundCommands.RenderPlaces(args[1..]);
        return 0;
    case "measure":
        ClipMeasurement.Print(args[1..]);
        return 0;
}

var files = new ContentFiles(Path.GetFullPath("content"));
foreach (var fault in files.Faults)
    Console.Error.WriteLine(fault);

switch (args.FirstOrDefault())
{
    case "looks":
        var changed = CreatureLooks.Write(files);
        Console.WriteLine($"{changed.Length} looks have changed. {string.Join(", ", changed.Take(20))}");
        return 0;
    case "texts":
        return CardTexts.Write(files) ? 0 : 1;
    case "tournament":
        new Tournament(files).Run(matchesPerPair: int.Parse(args.ElementAtOrDefault(1) ?? "200"));
        return 0;
    case "newcomer":
        new NewcomerMatches(files).Run(matches: int.Parse(args.ElementAtOrDefault(1) ?? "1000"));
        return 0;
    default:
        Console.Error.WriteLine("""
            Writes the content that follows from other content, and tries out what designers wrote. In the project's folder:

              dotnet run --project tools/Authoring -- looks               writes the look of every creature id, from the trait sets
              dotnet run --project tools/Authoring -- texts               writes what cards and powers do, from their abilities
              dotnet run --project tools/Authoring -- tournament [200]    plays so many matches between each two disciplines
              dotnet run --project tools/Authoring -- newcomer [1000]     plays so many matches of newcomers against each master

            Makes sounds, all or those whose names begin so. Needs Debian's fluidsynth, musescore-general-soundfont and vorbis-tools.

              dotnet run --project tools/Authoring -- cues [NAME...]      renders the short sounds
              dotnet run --project tools/Authoring -- places [NAME...]    renders the ambience of the arenas
              dotnet run --project tools/Authoring -- music [NAME...]     renders the scores, or says what clashes in them
              dotnet run --project tools/Authoring -- balance [NAME...]   says how loud each part of a score is against all others
              dotnet run --project tools/Authoring -- measure FILE...     measures finished files
            """);
        return 1;
}
