using Korvu.Authoring;
using Korvu.Authoring.Tournament;
using Korvu.Records.Content;

var files = new ContentFiles(Path.GetFullPath("content"));
foreach (var fault in files.Faults)
    Console.Error.WriteLine(fault);

switch (args.FirstOrDefault())
{
    case "looks":
        CreatureLooks.Write(files);
        return 0;
    case "texts":
        return CardTexts.Write(files) ? 0 : 1;
    case "tournament":
        new Tournament(files).Run(matchesPerPair: int.Parse(args.ElementAtOrDefault(1) ?? "200"));
        return 0;
    default:
        Console.Error.WriteLine("""
            Writes the content that follows from other content, and tries out what designers wrote. In the project's folder:

              dotnet run --project tools/Authoring -- looks               writes the look of every creature id, from the trait sets
              dotnet run --project tools/Authoring -- texts               writes what cards and powers do, from their abilities
              dotnet run --project tools/Authoring -- tournament [200]    plays so many matches between each two disciplines and masters
            """);
        return 1;
}
