namespace Grimtread.Model.Chat;

public partial class CensorConfig
{
    /// <summary>
    /// Patterns for insults and hate speech, including substituted digits, look-alike letters and repeated letters. Letters that look Latin
    /// here may be Cyrillic. Lookarounds exempt ordinary words and names, such as "Thorny".
    /// </summary>
    private static Dictionary<string, List<string>> DefaultPatterns() => new()
    {
        ["common"] =
        [
            @"f{1,9}u{1,9}c{1,9}k", @"(?<!har|su|yama)s{1,9}h{1,9}[i1!]{1,9}t(?!ak[ae]|sune)", @"b{1,9}[i1!]{1,9}t{1,9}c{1,9}h",
            @"\bn{1,9}[i1!]{1,9}g{2,9}([e3]r|[a@4])", @"(?<!\big|ashke)n[a@4]z[i1!](?!mmer|[mr]\b)", @"h[i1!]t{1,9}l[e3]r",
            @"\b([хx][уy][йиеяёю]|[её]б[аa@]т|бля[тд])", @"п[иi1][зz3]д", @"г[аa@]нд[оo0]н",
        ],
        ["ru"] =
        [
            @"\b([хx][уy][йиеяёю]|[её]б[аa@]т|бля[тд])", @"п[иi1][зz3]д", @"г[аa@]нд[оo0]н", @"[её]б[аa@]н[уоы]",
            @"м{1,9}у{1,9}д[аa@]к", @"п[иi1е]д[оo0]р", @"шлю{1,9}х", @"з[аa@]луп", @"др[оo0]ч[иеу]", @"с[уy]ч[аa@]р",
            @"мр[аa@]з[оo0]т", @"ж[иi1]д[оo0]вс", @"ч[уy]рб[аa@]н", @"p[i1!]{1,9}zd[aeiuy]", @"b{1,9}l{1,9}y[a@4]{1,9}[dt]",
            @"m{1,9}u{1,9}d[a@4]k", @"g[a@4]nd[o0]n", @"p[i1!]d[o0]r[a@4]?s", @"zh[o0]p[a@4]", @"dr[o0]ch[i1!]", @"z[a@4]lup[a@4]",
        ],
        ["en"] =
        [
            @"f{1,9}u{1,9}c{1,9}k", @"(?<!har|su|yama)s{1,9}h{1,9}[i1!]{1,9}t(?!ak[ae]|sune)", @"b{1,9}[i1!]{1,9}t{1,9}c{1,9}h",
            @"\bn{1,9}[i1!]{1,9}g{2,9}([e3]r|[a@4])", @"(?<!\big|ashke)n[a@4]z[i1!](?!mmer|[mr]\b)", @"h[i1!]t{1,9}l[e3]r",
            @"c{1,9}u{1,9}n{1,9}t(?!h)", @"d[i1!]ck.?h[e3][a@4]d", @"[a@4]{1,9}s{2,9}h[o0]l[e3]", @"[a@4]rs[e3]h[o0]l[e3]",
            @"b[a@4]st[a@4]rd", @"wh[o0]r[e3]", @"s{1,9}l{1,9}u{1,9}t", @"p{1,9}u{1,9}s{2,9}y", @"c[o0]ck.?suck", @"muth[a4]f",
            @"d[i1!]ld[o0]", @"bl[o0]w.?j[o0]b", @"h[a@4]nd.?j[o0]b", @"j[e3]rk.?[o0]ff",
            @"(?<!\bs|tai)w{1,9}[a@4]{1,9}nk(?!el|enobi|e\b)[e3i]", @"b[o0]ll[o0]cks", @"p[e3]n[i1!]s", @"v[a@4]g[i1!]n[a@4]",
            @"[o0]rg[a@4]sm", @"(?<!\bod)p[o0]rn", @"h[e3]nt[a@4][i1!]", @"[e3]j[a@4]cul", @"m[a@4]sturb", @"t[i1!]tt[iy]", @"b[o0]{2,9}bs",
            @"(?<!\b(?:c|t|na|pid))h[o0]rny", @"sk[a@4]nk", @"d[o0]uch[e3]", @"r[e3]t[a@4]rd(?!an)", @"sp[a@4]st[i1!]c",
            @"f[a@4]g{2,9}[o0]t", @"tr[a@4]nny", @"w[e3]tb[a@4]ck", @"(?<!\bf)r[a@4]gh[e3][a@4]d", @"t[o0]w[e3]lh[e3][a@4]d",
            @"wh[i1!]t[e3].?p[o0]w[e3]r", @"s[i1!][e3]g.?h[e3][i1!]l", @"g[a@4]s.?ch[a@4]mb", @"\br[a@4]p[i1!]st", @"p[a@4]?[e3]d[o0]ph",
            @"m[o0]l[e3]st", @"k[i1!]ll.?y[o0]?u?r.?s[e3]lf", @"\bkys\b", @"p[i1!]ss.?[o0]ff",
        ],
    };
}
