using Korvu.Authoring;
using Korvu.Records.Content;

var content = Path.GetFullPath(args.ElementAtOrDefault(1) ?? "content");
var files = new ContentFiles(content);
foreach (var fault in files.Faults)
    Console.Error.WriteLine(fault);

switch (args.FirstOrDefault())
{
    case "looks":
        CreatureLooks.Write(files);
        return 0;
    case "texts":
        return CardTexts.Write(files) ? 0 : 1;
    default:
        Console.Error.WriteLine("""
            Writes the content that follows from other content.

              dotnet run --project tools/Authoring -- looks    the look of every creature id, from the trait sets
              dotnet run --project tools/Authoring -- texts    what cards and powers do, in words, from their abilities
            """);
        return 1;
}
