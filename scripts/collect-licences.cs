#!/usr/bin/env dotnet
#:property PublishAot=false

// Writes the licences and notices of all libraries and fonts in a published folder into one text file:
//
//     scripts/collect-licences.cs PUBLISHED_FOLDER OUTPUT_FILE
//
// They come from the NuGet packages. If one is missing or unknown, it says so, writes nothing and exits with 1. What packages lack is in
// scripts/licences:
// - the standard texts, named as in the packages' licence expressions; only of licences whose conditions this file fulfils
// - native: the notices of what a native library contains, named after the package and the version that they were written for

using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using System.Xml.Linq;

if (args is not [var publishedFolder, var outputFile] || !Directory.Exists(publishedFolder))
{
    Console.Error.WriteLine("usage: scripts/collect-licences.cs PUBLISHED_FOLDER OUTPUT_FILE");
    return 1;
}

var textsFolder = Path.Combine((string)AppContext.GetData("EntryPointFileDirectoryPath")!, "licences");
var standardTexts = Directory.GetFiles(textsFolder).ToDictionary(file => Path.GetFileNameWithoutExtension(file), ReadText);
var packagesFolder = Environment.GetEnvironmentVariable("NUGET_PACKAGES")
    ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".nuget", "packages");

var sections = new List<Section>();
var contents = new List<(string Name, int Section)>();
var problems = new List<string>();

var files = Directory.GetFiles(publishedFolder, "*", SearchOption.AllDirectories);
var assets = files.Where(file => file.EndsWith(".deps.json")).SelectMany(ReadAssets).ToLookup(asset => asset.FileName);
if (assets.Count == 0)
    problems.Add($"{publishedFolder} has no *.deps.json, which names the packages");

foreach (var file in files)
{
    if (Path.GetExtension(file) is ".ttf" or ".otf")
        AddFont(file);
    else if (Path.GetExtension(file) is ".dll" or ".so" or ".exe" && !assets.Contains(Path.GetFileName(file)) && !IsOwnProgram(file))
        problems.Add($"{file} belongs to no package");
}

var publishedAssets = files.SelectMany(file => assets[Path.GetFileName(file)]).Where(asset => !asset.IsOwn);
foreach (var package in publishedAssets.GroupBy(asset => asset.Library).OrderBy(package => package.Key, StringComparer.OrdinalIgnoreCase))
    AddPackage(package.Key, hasNative: package.Any(asset => asset.IsNative));

foreach (var problem in problems)
    Console.Error.WriteLine($"licences: {problem}");
if (problems.Count > 0)
    return 1;

WriteSections();
return 0;

static IEnumerable<Asset> ReadAssets(string depsFile)
{
    var deps = JsonNode.Parse(File.ReadAllText(depsFile))!;
    var target = deps["targets"]![(string)deps["runtimeTarget"]!["name"]!]!.AsObject();
    return
        from library in target
        let isOwn = (string?)deps["libraries"]![library.Key]!["type"] == "project"
        from kind in new[] { "runtime", "native", "resources" }
        from asset in library.Value![kind]?.AsObject() ?? []
        select new Asset(Path.GetFileName(asset.Key), library.Key, isOwn, IsNative: kind == "native");
}

bool IsOwnProgram(string file) => assets[Path.GetFileNameWithoutExtension(file) + ".dll"].Any(asset => asset.IsOwn);

void AddFont(string file)
{
    var licence = Path.Combine(Path.GetDirectoryName(file)!, "OFL.txt");
    if (File.Exists(licence))
        Add(ReadText(licence), Path.GetFileName(file));
    else
        problems.Add($"{file} has no OFL.txt beside it");
}

// The library is "Id/Version", and for the runtime "runtimepack.Id/Version".
void AddPackage(string library, bool hasNative)
{
    var id = library.Replace("runtimepack.", "");
    var name = id.Replace('/', ' ');
    var folder = Path.Combine(packagesFolder, id.ToLowerInvariant());
    if (!Directory.Exists(folder))
    {
        problems.Add($"{name} is not in {packagesFolder}");
        return;
    }

    var notices = FindFiles(folder, "notice|third");
    var licences = FindFiles(folder, "licen[cs]e|copying").Except(notices).Select(ReadText).ToList();
    if (licences.Count == 0)
        AddStandardText(name, XDocument.Load(Directory.GetFiles(folder, "*.nuspec").Single()));
    foreach (var licence in licences)
    {
        Add(licence, name);
        if (!standardTexts.Values.Any(text => WithoutLayout(licence).Contains(WithoutLayout(text))))
            problems.Add($"{name} has an unknown licence, in {folder}");
    }

    foreach (var notice in notices)
        Add(ReadText(notice), name);
    if (hasNative && notices.Count == 0)
        AddNativeNotices(name, Path.Combine(textsFolder, "native", id.Replace('/', '.') + ".txt"));
}

void AddStandardText(string name, XDocument nuspec)
{
    string? Value(string element) => nuspec.Descendants().FirstOrDefault(node => node.Name.LocalName == element)?.Value;

    var licence = Value("license")?.Split(" OR ").FirstOrDefault(standardTexts.ContainsKey);
    if (licence != null)
        Add($"{licence} licence\n\n{standardTexts[licence]}", name, Value("copyright") ?? $"by {Value("authors")}");
    else
        problems.Add($"{name} has an unknown licence: {Value("license") ?? Value("licenseUrl") ?? "its package names none"}");
}

void AddNativeNotices(string name, string file)
{
    if (File.Exists(file))
        Add(ReadText(file), name);
    else
        problems.Add($"{name} has a native library without notices: leave it out, or find out what it contains and write {file}");
}

void Add(string text, string name, string? copyright = null)
{
    var index = sections.FindIndex(section => section.Text == text);
    if (index < 0)
    {
        index = sections.Count;
        sections.Add(new Section(text, []));
    }

    sections[index].Owners.Add(copyright == null ? name : $"{name}: {copyright}");
    contents.Add((name, index + 1));
}

void WriteSections()
{
    using var writer = new StreamWriter(outputFile);
    writer.Write("The game contains these libraries and fonts by others. The numbers are those of their licences and notices below.\n\n");
    var libraries = contents.GroupBy(entry => entry.Name, entry => entry.Section);
    foreach (var library in libraries.OrderBy(library => library.Key, StringComparer.OrdinalIgnoreCase))
        writer.Write($"{library.Key}: {string.Join(", ", library)}\n");

    foreach (var (index, section) in sections.Index())
        writer.Write($"\n{new string('=', 80)}\n{index + 1}. For:\n\n{string.Join('\n', section.Owners)}\n\n{section.Text}\n");
}

static List<string> FindFiles(string folder, string pattern) =>
    [.. Directory.GetFiles(folder).Where(file => Regex.IsMatch(Path.GetFileName(file), pattern, RegexOptions.IgnoreCase))];

static string ReadText(string file) => File.ReadAllText(file).ReplaceLineEndings("\n").Trim('\n');

static string WithoutLayout(string text) => Regex.Replace(text, @"\s+", " ");

record Asset(string FileName, string Library, bool IsOwn, bool IsNative);

record Section(string Text, List<string> Owners);
