#!/usr/bin/env dotnet
#:property PublishAot=false
#:property Configuration=Release
#:project ../framework/core/Vek.Core.csproj

// Makes the archives from which players install the game, for Linux and Windows:
//
//     scripts/package.cs OUTPUT_FOLDER [ADDRESS [SECRETS]]
//
// With the address of a master server, the game plays on its servers. Their secrets file can be left out if they are those of a ./play.

using System.Diagnostics;
using System.Formats.Tar;
using System.IO.Compression;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Settings;

// Native libraries and tools that the game never loads, by the start of their names: for debugging and tracing, other garbage collectors
// and web servers, and the cache server's vectors, scripts and files.
string[] unusedNatives =
[
    "createdump", "mscordaccore", "mscordbi", "coreclrtraceptprovider", "Microsoft.DiaSymReader.Native", "clrgc", "aspnetcorev2", "msquic",
    "diskann_garnet", "bftree_garnet", "lua54", "native_device",
];

var repository = Path.GetDirectoryName((string)AppContext.GetData("EntryPointFileDirectoryPath")!)!;
try
{
    if (args.Length is 0 or > 3 || args is [_, ['-', ..], ..])
        throw new InvalidDataException("usage: ./package [ADDRESS [SECRETS]]");

    var services = args.Length > 1 ? DescribeServices(args[1], isForBeta: args.Length > 2) : null;
    var secrets = args.Length > 2 ? ReadSecrets(args[2]) : null;
    Directory.CreateDirectory(args[0]);
    using var turn = TakeTurn(Path.Combine(repository, "artifacts"));
    var servicesFile = Path.Combine(repository, "content", "Settings", "services.json");
    if (secrets != null && (string?)ReadJson(servicesFile)["store_link"] is null or "")
        Console.Error.WriteLine("grimtread: store_link in content/Settings/services.json is empty: players won't find your next version");

    var unfoundNatives = new HashSet<string>(unusedNatives);
    var leftOut = new SortedSet<string>(StringComparer.Ordinal);
    Make("linux-x64", "grimtread-linux-x64.tar.gz", WriteTar);
    Make("win-x64", "grimtread-windows-x64.zip", WriteZip);
    if (unfoundNatives.Count > 0)
        throw new InvalidDataException($"{nameof(unusedNatives)} names what no package has: {string.Join(", ", unfoundNatives)}");

    if (leftOut.Count > 0)
        Console.Error.WriteLine($"grimtread: not in the archives, because the game doesn't read them:\n  {string.Join("\n  ", leftOut)}");

    return 0;

    void Make(string runtime, string name, Action<string, Stream> write)
    {
        Console.Error.WriteLine($"grimtread: making {name}");
        var folder = Path.Combine(repository, "artifacts", runtime, "grimtread");
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);

        var bin = Path.Combine(folder, "bin");
        Run("dotnet", "publish", Path.Combine(repository, "apps", "desktop"),
            "-c", "Release", $"-p:PlayerRuntime={runtime}", "-o", bin, "-v", "quiet");
        RemoveUnusedFiles(bin, unfoundNatives);
        KeepGameFiles(Path.Combine(bin, "content"), leftOut);
        KeepPorts(Path.Combine(bin, "content", "Settings", "server.development.json"));
        Overwrite(bin, "services.json", services);
        Overwrite(bin, "secrets.json", secrets);
        Run(Path.Combine(repository, "scripts", "collect-licences.cs"), folder, Path.Combine(folder, "licences.txt"));

        var archive = Path.Combine(args[0], name);
        using (var file = File.Create(archive + ".new"))
            write(folder, file);
        File.Move(archive + ".new", archive, overwrite: true);
        Console.WriteLine($"{archive}: {new FileInfo(archive).Length / 1e6:0.0} MB");
    }
}
catch (Exception exception) when (exception is InvalidDataException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine($"grimtread: {exception.Message}");
    return 1;
}

// All runs use the same folders: two at once could put the settings of one into an archive of the other.
static FileStream TakeTurn(string artifacts)
{
    Directory.CreateDirectory(artifacts);
    try
    {
        return new FileStream(Path.Combine(artifacts, "package.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
    }
    catch (IOException exception)
    {
        throw new InvalidDataException("Another ./package is running in this folder: wait until it has ended.", exception);
    }
}

// The settings that lead the game to the master server at the address, and its players to each other.
static JObject DescribeServices(string address, bool isForBeta)
{
    if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https")
        || uri.GetLeftPart(UriPartial.Authority) + "/" != uri.AbsoluteUri || uri.UserInfo.Length > 0)
        throw new InvalidDataException($"'{address}' is no address of a master server, such as http://play.example.org:5050");

    var (environment, gate) = isForBeta ? ("beta", "api_gate_beta") : ("development", "api_gate_development");
    return new JObject
    {
        ["environment"] = environment,
        [gate] = uri.GetLeftPart(UriPartial.Authority),
        ["match_online_enabled"] = true,
    };
}

// Takes only the keys that players need, whatever else the file holds.
JObject ReadSecrets(string path)
{
    if (!File.Exists(path))
        throw new InvalidDataException($"The secrets file {path} doesn't exist, or you may not read its folder.");

    var names = ReadJson(SharedSecrets.ShippedFile).Properties().Select(secret => secret.Name).ToList();
    foreach (var name in names)
        Environment.SetEnvironmentVariable("VEK_" + name.ToUpperInvariant(), null); // it would replace the value in the file

    if (LoadSecrets(path).AreDevelopmentValues)
        throw new InvalidDataException($"{path} holds the public development keys: give the secrets file of your servers.");

    var file = ReadJson(path);
    return new JObject(names.Select(name => file.Property(name)));
}

static SharedSecrets LoadSecrets(string path)
{
    try
    {
        return SharedSecrets.Load(path);
    }
    catch (Exception exception) when (exception is InvalidDataException or ArgumentException)
    {
        throw new InvalidDataException($"{path} is no secrets file: {exception.Message}");
    }
}

// Every archive has these files. So one for other servers can be unpacked over it.
static void Overwrite(string bin, string settingsFile, JObject? values)
{
    if (values == null)
        return;

    var path = Path.Combine(bin, "content", "Settings", settingsFile);
    var file = ReadJson(path);
    file.Merge(values);
    File.WriteAllText(path, file.ToString());
}

static JObject ReadJson(string path)
{
    try
    {
        return JObject.Parse(File.ReadAllText(path));
    }
    catch (JsonReaderException exception)
    {
        throw new InvalidDataException($"{path} is not valid JSON: see line {exception.LineNumber}"); // the exception quotes the text
    }
}

// Deletes symbols, documentation, and the libraries that the game doesn't use.
void RemoveUnusedFiles(string bin, HashSet<string> unfoundNatives)
{
    var assemblies = Directory.GetFiles(bin, "*.dll").Where(IsAssembly).ToDictionary(file => Path.GetFileNameWithoutExtension(file));
    var used = FindUsed(assemblies);
    foreach (var file in Directory.GetFiles(bin))
    {
        var name = Path.GetFileNameWithoutExtension(file);
        var native = Array.Find(unusedNatives, start => name.StartsWith(start) || name.StartsWith("lib" + start));
        if (native != null)
            unfoundNatives.Remove(native);

        if (native != null || Path.GetExtension(file) is ".pdb" or ".xml" || (assemblies.ContainsKey(name) && !used.Contains(name)))
            File.Delete(file);
    }

    // The runtime doesn't start when a library of these lists is missing.
    foreach (var path in Directory.GetFiles(bin, "*.deps.json"))
    {
        var deps = ReadJson(path);
        var assets = deps.SelectTokens("targets.*.*").SelectMany(library => new[] { library["runtime"], library["native"] });
        foreach (var asset in assets.OfType<JObject>().SelectMany(group => group.Properties()).ToList())
        {
            if (!File.Exists(Path.Combine(bin, Path.GetFileName(asset.Name))))
                asset.Remove();
        }

        File.WriteAllText(path, deps.ToString());
    }
}

// Operators keep settings with passwords, gifts and backups in content, too. Players get only what the game reads there.
static void KeepGameFiles(string content, SortedSet<string> leftOut)
{
    var configs = (JObject)ReadJson(Path.Combine(content, "Configs", "0", "version.json"))["data"]!;
    foreach (var file in Directory.GetFiles(content, "*", SearchOption.AllDirectories))
    {
        var path = Path.GetRelativePath(content, file);
        if (IsRead(path.Split('/')))
            continue;

        leftOut.Add("content/" + path);
        File.Delete(file);

        bool IsRead(string[] parts) => (parts, Path.GetExtension(file)) switch
        {
            (["Settings", "config.json" or "secrets.json" or "server.development.json" or "services.json"], _) => true,
            (["Configs", _, "version.json"], _) => true,
            (["Configs", _, .. var name], _) => configs.ContainsKey(string.Join('/', name)),
            (["art", ..], ".svg" or ".jpg") or (["shaders", ..], ".glsl") or (["maps", "themes.json"], _) => true,
            (["maps", ..], ".json") => HasMember(file, "looks"),
            (["sounds", ..], ".json") => HasMember(file, "layers"),
            _ => false,
        };
    }

    foreach (var folder in Directory.GetDirectories(content, "*", SearchOption.AllDirectories).Reverse())
    {
        if (!Directory.EnumerateFileSystemEntries(folder).Any())
            Directory.Delete(folder);
    }
}

static bool HasMember(string path, string name)
{
    try
    {
        return ReadJson(path).ContainsKey(name);
    }
    catch (InvalidDataException)
    {
        return false;
    }
}

// The servers that the game starts on a player's machine need nothing else, and get a password from it.
static void KeepPorts(string path)
{
    var file = ReadJson(path);
    var ports = new JObject
    {
        ["data_server"] = new JObject { ["port"] = file.SelectToken("data_server.port") ?? 5051, ["password"] = "development-data-server" },
        ["master_server"] = new JObject { ["port"] = file.SelectToken("master_server.port") ?? 5050 },
    };
    if (!JToken.DeepEquals(file, ports))
        File.WriteAllText(path, ports.ToString());
}

static bool IsAssembly(string file)
{
    using var reader = new PEReader(File.OpenRead(file));
    return reader.HasMetadata;
}

// The assemblies that the game's programs refer to, directly or through others, and those that they load by a name in their code.
static HashSet<string> FindUsed(Dictionary<string, string> assemblies)
{
    var used = new HashSet<string>();
    var open = new Queue<string>(["grimtread", "grimtread-server"]);
    while (open.TryDequeue(out var name))
    {
        if (!assemblies.TryGetValue(name, out var file) || !used.Add(name))
            continue;

        using var program = new PEReader(File.OpenRead(file));
        var metadata = program.GetMetadataReader();
        foreach (var reference in metadata.AssemblyReferences)
            open.Enqueue(metadata.GetString(metadata.GetAssemblyReference(reference).Name));
        foreach (var part in ReadTexts(metadata).SelectMany(text => text.Split(", "))) // also in "Type, Assembly, Version=..."
            open.Enqueue(part);
    }

    return used;
}

static IEnumerable<string> ReadTexts(MetadataReader metadata)
{
    var end = metadata.GetHeapSize(HeapIndex.UserString) - 1;
    var text = MetadataTokens.UserStringHandle(1);
    for (; !text.IsNil && metadata.GetHeapOffset(text) < end; text = metadata.GetNextHandle(text))
        yield return metadata.GetUserString(text);
}

// The owner and the rights of the files don't depend on who makes the archive.
static void WriteTar(string folder, Stream output)
{
    const UnixFileMode Readable = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.GroupRead | UnixFileMode.OtherRead;
    const UnixFileMode Executable = UnixFileMode.UserExecute | UnixFileMode.GroupExecute | UnixFileMode.OtherExecute;

    using var tar = new TarWriter(new GZipStream(output, CompressionLevel.SmallestSize));
    foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
    {
        using var data = File.OpenRead(file);
        tar.WriteEntry(new UstarTarEntry(TarEntryType.RegularFile, Path.GetRelativePath(Path.GetDirectoryName(folder)!, file))
        {
            DataStream = data,
            Mode = Path.HasExtension(file) ? Readable : Readable | Executable,
            ModificationTime = File.GetLastWriteTimeUtc(file),
        });
    }
}

static void WriteZip(string folder, Stream output) =>
    ZipFile.CreateFromDirectory(folder, output, CompressionLevel.SmallestSize, includeBaseDirectory: true);

static void Run(string program, params string[] arguments)
{
    using var process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true })!;
    var text = process.StandardOutput.ReadToEnd();
    process.WaitForExit();
    if (process.ExitCode != 0)
        throw new InvalidDataException($"{program} {arguments[0]} failed:\n{text}");
}
